/*
 * Lets the member choose a day and one or more time slots for a caddie, then moves on to
 * confirmation. The day and the pressed ids are state; the visible slots, the valid choice, the
 * fee and the footer text are derived from them on each render. Loading can move the day by
 * itself, and changing the day by hand clears the choice. The confirmation screen receives ids
 * alone and checks them again.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';

import { Amount, HourlyPrice } from '@/components/caddie/Amount';
import { CaddieCard } from '@/components/caddie/CaddieCard';
import { CaddieNotFound } from '@/components/caddie/CaddieNotFound';
import { PriceBar } from '@/components/caddie/PriceBar';
import { Section } from '@/components/caddie/Section';
import { DateButton, SlotRow } from '@/components/caddie/slotChoices';
import { AppHeader, Button, ChipRow, colors, LoadFace, Screen, showAlert, textStyles } from '@/components/ui';
import { getCaddieById } from '@/lib/caddie/catalogue';
import { dateLabel, slotRange } from '@/lib/caddie/labels';
import { dayToShow, feeFor, isOpen } from '@/lib/caddie/rules';
import { listCaddieSlots } from '@/lib/caddie/store';
import type { Caddie, CaddieSlot } from '@/lib/caddie/types';
import { HOUR_MS, localDay } from '@/lib/format/time';
import { toggleValue } from '@/lib/format/toggleValue';
import { useLoad } from '@/lib/load/useLoad';
import { useNow } from '@/lib/load/useNow';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { requireAuth } from '@/lib/session/authStore';

/**
 * Today is counted, so the offsets run from 0 to 7. The hint beside the date heading spells out
 * the same number and has to change with it.
 */
const DAYS_SHOWN = 8;

/**
 * Splitting off SlotPicking keeps its many hooks clear of the case where no caddie is found.
 */
export default function CaddieSlotsScreen() {
  const caddie = getCaddieById(num(useScreenParams().caddieId));
  return caddie ? (
    <SlotPicking caddie={caddie} />
  ) : (
    <CaddieNotFound title="选择时段" icon="calendar-outline" />
  );
}

function SlotPicking({ caddie }: { caddie: Caddie }) {
  // These bookings are kept on the device, and go by its own clock.
  const today = new Date(useNow(HOUR_MS, Infinity, Date.now));
  const strip = Array.from({ length: DAYS_SHOWN }, (_, offset) => dateLabel(offset, today));
  const [chosenDay, setDay] = useState('');
  // A chosen day that sorts before today gives way to today, so a page left open past midnight
  // moves on. The comparison is between texts, so localDay has to give texts that sort in date
  // order.
  const day = chosenDay < localDay(today) ? localDay(today) : chosenDay;
  // Raw presses, which may include ids that have since been taken. Use chosen below for the fee,
  // the footer and the next step.
  const [chosenIds, setChosenIds] = useState<number[]>([]);

  // The request does not name a day, yet day is a dependency, so picking a date reads the slots
  // again. The loaded slots then let dayToShow settle which date of the strip to show.
  const load = useLoad(() => listCaddieSlots(caddie.id), [caddie.id, day], {
    onLoaded: (slots) =>
      setDay(
        dayToShow(
          slots,
          day,
          strip.map(({ fullDate }) => fullDate),
        ),
      ),
  });
  const slots = load.data?.filter(({ date }) => date === day) ?? [];
  // Filtered out of slots without copying, so these are the same objects. The includes call in the
  // list below compares by identity and depends on that.
  const chosen = slots.filter((slot) => isOpen(slot) && chosenIds.includes(slot.slotId));

  // Clearing the ids ties a booking to one day, which the confirmation screen needs because it
  // prints the first slot's date for all of them.
  function pickDay(picked: string) {
    setDay(picked);
    setChosenIds([]);
  }

  // A slot the member already booked opens its order and never joins the choice. The updater form
  // of setChosenIds makes quick presses build on the latest list.
  const press = ({ slotId, ownOrderId }: CaddieSlot) =>
    ownOrderId ? router.push(`/caddie/order/${ownOrderId}`) : setChosenIds((ids) => toggleValue(ids, slotId));

  // The choice is checked before the session, so an empty choice is reported first. If requireAuth
  // says no, the function stops and the chosen ids stay in state. Slots 12 and 13 of caddie 7 give
  // caddieId=7&slotIds=12,13, which the confirmation screen splits at the comma.
  function goOn() {
    if (chosen.length === 0) return void showAlert('请选择服务时段');
    if (!requireAuth()) return;
    router.push(`/caddie/book?caddieId=${caddie.id}&slotIds=${chosen.map(({ slotId }) => slotId).join(',')}`);
  }

  // Joining no slots gives an empty text, so hours doubles as the flag that switches the footer
  // between its idle and priced forms.
  const hours = chosen.map(({ startMin, endMin }) => slotRange(startMin, endMin)).join('、');
  const bar = (
    <PriceBar button={<Button title="继续" onPress={goOn} style={!hours && styles.idle} />}>
      {hours ? <Amount cents={feeFor(caddie, chosen)} /> : <Text style={textStyles.heading}>未选择时段</Text>}
      <Text numberOfLines={1} style={textStyles.captionFaint}>
        {hours ? `${day} · ${hours}` : '请选择服务时段'}
      </Text>
    </PriceBar>
  );

  return (
    <Screen scroll header={<AppHeader back title="选择时段" subtitle={caddie.name} />} footer={bar}>
      <CaddieCard portrait={caddie.avatar} size={52} name={caddie.name} place={caddie.locationName}>
        <HourlyPrice cents={caddie.pricePerHour} />
      </CaddieCard>
      <Section title="选择日期" hint="未来 8 天">
        <ChipRow role="radiogroup" aria-label="日期">
          {strip.map(({ fullDate, ...label }) => (
            <DateButton
              key={fullDate}
              {...label}
              selected={fullDate === day}
              onPress={() => pickDay(fullDate)}
            />
          ))}
        </ChipRow>
      </Section>
      <Section title="可约时段" hint="确认后 5 分钟内接单">
        <LoadFace
          load={load}
          isEmpty={() => slots.length === 0}
          empty={{ icon: 'calendar-outline', title: '当天暂无可约时段', text: '换个日期看看' }}
        >
          {() =>
            slots.map((slot) => (
              <SlotRow key={slot.slotId} slot={slot} chosen={chosen.includes(slot)} onPress={press} />
            ))
          }
        </LoadFace>
      </Section>
    </Screen>
  );
}

const styles = StyleSheet.create({
  // Looks disabled, but a press says what is missing.
  idle: { backgroundColor: colors.inkDisabled },
});
