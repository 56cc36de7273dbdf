/*
 * Walks the seller from business type through project and package to one card item, then shows its
 * price form. All choices live in the `CardChoice` object: each tap calls one of its `choose`
 * methods, and the shelf it derives comes back with the lists for the levels below. Nothing is
 * selected locally. Stores and catalogue must have loaded before any level is drawn.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Card, Chip, ChipRow, colors, LoadError, Loading, spacing, textStyles } from '@/components/ui';
import { Hint, SearchField } from '@/components/work/kit';
import { CARD_CATEGORY } from '@/lib/work/cards/labels';
import { cardItemLine, standardPrice } from '@/lib/work/checkout/sale/pricing';
import { itemsNamed } from '@/lib/work/checkout/sale/shelf';
import type { CardChoice } from '@/lib/work/checkout/sale/useCardChoice';
import { workspaceNoStoreNotice } from '@/lib/work/hq/storeGaps';
import { formatCents } from '@/lib/work/kit/money';
import { useWorkStore } from '@/lib/workSession/workStore';

import { OptionCard } from './OptionCard';
import { PriceCard } from './PriceCard';

/**
 * The search field appears above this number, not at it: 6 items show none, 7 do.
 */
const SEARCH_FROM = 6;

/** The first step of a sale: from a category down to one card item and its price. */
export function CardShelf({ choice }: { choice: CardChoice }) {
  // `item` and `form` are both needed for the price card, so it stays hidden until an item is
  // chosen and its form exists.
  const { stores, catalogue, shelf, item, form } = choice;
  // Gives a more specific reason for having no store. When it is null or undefined, the general
  // text is shown in a muted tone instead of a warning.
  const noStoreNotice = useWorkStore((s) =>
    workspaceNoStoreNotice(s.workspace, s.access?.workspaceStoreGaps),
  );

  // The order matters: a store error is shown ahead of the spinner, and the catalogue error is
  // reached only when nothing is loading and there is still no data. Catalogue data already held
  // therefore stays on screen even if an error is set beside it.
  if (stores.load.error) return <LoadError error={stores.load.error} onRetry={stores.load.reload} />;
  if (stores.loading || catalogue.loading) return <Loading />;
  if (!catalogue.data) return <LoadError error={catalogue.error} onRetry={catalogue.reload} />;
  // A missing store adds a hint on top but doesn't hide the levels, each of which explains its own
  // empty list. Projects without packages skip the package level and go straight to the items.
  // With packages but no project, a single hint replaces the item list.
  return (
    <>
      {!stores.store && (
        <Hint tone={noStoreNotice ? 'warn' : 'muted'}>
          {noStoreNotice ?? '暂无可用所属门店，请联系管理员配置。'}
        </Hint>
      )}
      <Card padded style={styles.card}>
        <Level label="业务类型" none={shelf.categories.length === 0 && '该门店暂不支持办卡'}>
          <ChipRow>
            {shelf.categories.map((category) => (
              <Chip
                key={category}
                label={CARD_CATEGORY[category] ?? ''}
                selected={category === shelf.category}
                onPress={() => choice.chooseCategory(category)}
              />
            ))}
          </ChipRow>
        </Level>
        <Level label="项目" none={shelf.projects.length === 0 && '该业务类型下暂无可售项目'}>
          <ChipRow>
            {shelf.projects.map(({ id, name }) => (
              <Chip
                key={id}
                label={name}
                selected={id === shelf.projectId}
                onPress={() => choice.chooseProject(id)}
              />
            ))}
          </ChipRow>
        </Level>
        {shelf.hasPackages && (
          <Level label="会员卡类型" none={shelf.packages.length === 0 && '该项目下没有可售的会员卡类型'}>
            <View style={styles.grid}>
              {shelf.packages.map(({ id, name, line }) => (
                <View key={id} style={styles.cell}>
                  <OptionCard
                    name={name}
                    line={line}
                    chosen={id === shelf.chosenPackage?.id}
                    onPress={() => choice.choosePackage(id)}
                    style={styles.fill}
                  />
                </View>
              ))}
            </View>
          </Level>
        )}
        {shelf.hasPackages && shelf.projectId === null ? (
          <Hint>该门店暂无可售卡项，请先在网页后台配置卡包的可售门店</Hint>
        ) : (
          <Items choice={choice} />
        )}
      </Card>
      {item && form && <PriceCard item={item} form={form} onEdit={choice.edit} onOpening={choice.open} />}
    </>
  );
}

/**
 * The last level, whose title carries the chosen package's name when the shelf has packages.
 */
function Items({ choice }: { choice: CardChoice }) {
  const { shelf, search } = choice;
  // The filter affects just the rows. The search field is decided by the unfiltered list or by
  // text being present: with 9 items narrowed to 2 it stays, and with 4 items and leftover text it
  // also stays, so the text can be cleared. The empty hint likewise differs between no match and
  // nothing for sale.
  const shown = itemsNamed(shelf.items, search);
  return (
    <Level label={shelf.hasPackages ? `${shelf.chosenPackage?.name ?? '本项目'} · 卡项` : '卡项'}>
      {(shelf.items.length > SEARCH_FROM || !!search) && (
        <SearchField soft placeholder="输入卡项名称搜索" value={search} onChangeText={choice.setSearch} />
      )}
      {shown.map((item) => (
        <OptionCard
          key={item.id}
          name={item.name}
          line={cardItemLine(item)}
          aside={<Text style={styles.price}>{formatCents(standardPrice(item))}</Text>}
          chosen={item.id === shelf.item?.id}
          onPress={() => choice.chooseItem(item.id)}
        />
      ))}
      {shown.length === 0 && <Hint>{search ? '没有匹配的卡项，请调整关键词' : '该类型下暂无可售卡项'}</Hint>}
    </Level>
  );
}

/** `none` is shown in place of the choices. */
function Level({ label, none, children }: { label: string; none?: string | false; children: ReactNode }) {
  // Callers pass `condition && text`, so `none` is false when there are choices, and the children
  // are then drawn. The label is repeated as the group's accessible name.
  return (
    <View role="group" aria-label={label} style={styles.level}>
      <Text style={styles.label}>{label}</Text>
      {none ? <Hint>{none}</Hint> : children}
    </View>
  );
}

/**
 * The grid's negative margin cancels the padding of its outer cells, which keeps the two 50%
 * columns flush with the other levels. `fill` lets a short option grow to the height of its cell.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.lg },
  level: { gap: spacing.sm },
  label: { ...textStyles.label, color: colors.inkSecondary },
  grid: { flexDirection: 'row', flexWrap: 'wrap', margin: -spacing.xs },
  cell: { width: '50%', padding: spacing.xs },
  fill: { flexGrow: 1 },
  price: { ...textStyles.labelBold, color: colors.accent },
});
