// A play is found by its day, so the screens that were opened with its old one have to learn the new one.
import { onLeaveBusiness } from '@/lib/workSession/leaveBusiness';

const days = new Map<number | null, string>();

onLeaveBusiness(() => days.clear());

export const notePlayMoved = (id: number, date: string) => void days.set(id, date);

export const movedDayOf = (id: number | null) => days.get(id);
