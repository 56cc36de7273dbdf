// Facts in an answer that nobody told the model. A price, a phone number or places left that stand in no reply of a tool
// and in no word of the member are made up.

import { inDigits } from './numerals';

const CLAUSE_END = /[，。！？；～,!?;\n]|\.\s|[☀-➿🌀-🫿]/u;

export const clausesOf = (text: string) => text.split(CLAUSE_END);

const PRICE =
  /[¥￥]\s*(\d+(?:\.\d+)?)|(\d+(?:\.\d+)?)\s*(?:元|块(?!场)|yuan|RMB|[一每/]\s*(?:个?小时|[节人位]))/gi;
const PLACES_LEFT = /(?:[缺差余剩]|还有)\s*(\d+)\s*个?\s*(?:人|位|名额|空位)/g;
const PHONE = /(?<!\d)(?:0\d{2,3}[-\s]?\d{3,4}\s?\d{4}|1\d{10}|400-?\d{3}-?\d{4})(?!\d)/g;

const NO_AMOUNT = /\d+[-/]\d+[-/]\d+|\d+:\d+|\d+(\.\d+)?\s*(km|m\b|公里|米)/g;

/** Where an amount may be worked out from others. */
const SUM =
  /[两俩三四五六七八九十每+＋=]|合|共|总|加|省|便宜|贵|多|少|超|差|均|AA|各|折|摊|约|概|\d\s*个?\s*(小时|[人位节次片场张])/;

/** Rackets and shoes are not the app's, and what they cost is general knowledge. */
const GEAR = /拍(?!摄)|鞋|线|胶|装备|衣|镜|帽|奖金/;
const ON_OFFER = /[位人节课班局场卡]|小时/;

const digitsOf = (text: string) => text.replace(/[\s-]/g, '');

const withoutCommas = (text: string) => text.replace(/(\d),(?=\d{3})/g, '$1');

function canBeWorkedOut(amount: number, known: number[], factors: number[]): boolean {
  const isIt = (other: number) => Math.abs(other - amount) < 1;
  const prices = known.filter((one) => one >= 20);
  return prices.some(
    (one) =>
      factors.some((times) => isIt(one * times)) ||
      [2, 3, 4, 5, 6, 7, 8, 9, 10].some((times) => isIt(one * times) || isIt(one / times)) ||
      known.some((other) => isIt(one + other) || isIt(one - other) || isIt(one / other)),
  );
}

/** As the answer has them, each once. */
export function unknownFacts(answer: string, question: string, known: string): string[] {
  const told = inDigits(withoutCommas(known));
  const amounts = (told.replace(NO_AMOUNT, ' ').match(/\d+(\.\d+)?/g) ?? []).map(Number);
  const placesLeft = [...told.matchAll(PLACES_LEFT)].map(([, count]) => count);
  const digits = digitsOf(told);

  // "22 个工作日"
  const factors = (inDigits(answer).match(/\d+/g) ?? []).map(Number).filter((factor) => factor <= 60);

  const facts = clausesOf(withoutCommas(answer)).flatMap((clause) => {
    const isGear = !ON_OFFER.test(clause) && GEAR.test(clause + question);
    const madeUp = [...clause.matchAll(PRICE)].filter(([, yuan, amount]) => {
      const price = Number(yuan ?? amount);
      if (!amounts.includes(price) && !(SUM.test(clause) && canBeWorkedOut(price, amounts, factors))) {
        return true;
      }
      amounts.push(price);
      return false;
    });
    return [
      ...(isGear ? [] : madeUp),
      ...[...clause.matchAll(PLACES_LEFT)].filter(
        ([, count]) => !placesLeft.includes(count) && !/你们|[加算]上/.test(clause),
      ),
      ...[...clause.matchAll(PHONE)].filter(([phone]) => !digits.includes(digitsOf(phone))),
    ].map(([fact]) => fact);
  });
  return [...new Set(facts)];
}

export const namesPrice = (text: string) => text.search(PRICE) >= 0;

/** No tool reads what is left on a card. */
export const claimsBalance = (answer: string) =>
  answer
    .split(/[。！？\n]/)
    .some(
      (sentence) =>
        /(余额|卡[里内上]|卡.{0,4}剩).*\d\s*(元|块|次|课时|天)/.test(sentence) && !/送|不到/.test(sentence),
    );
