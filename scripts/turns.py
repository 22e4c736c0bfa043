"""Long turns of the view, drawn by chance as people make them. The same seed draws the same ones."""
import random, time

TURN, CLOSE = 0.06, 1.5  # degrees for a pixel, and by how many a turn may be off
BAR, EDGE = 80, 8  # columns at the left where a press is not for the world, and at both sides, where the game turns the view by itself
PATIENCE = 3  # seconds for the game to show what the hand has done, on a machine that has much to do
STRIP = 200  # columns at both sides where the game may catch the pointer: what a hand that sends places moves there may be lost


def off(seen, begun, way, width, sends_places):
    """By how many degrees the view went further than the hand, or less far when below zero."""
    too_far = (seen if way > 0 else -seen) - abs(way) * TURN
    if not sends_places or too_far > 0:
        return too_far
    left, right = sorted((begun, begun + way))
    in_strips = max(0, min(right, STRIP) - left) + max(0, right - max(left, width - STRIP))
    return min(0, too_far + in_strips * TURN)


def play(who, seed, count, width, row, sends_places, move, press, look):
    """Turns the view so often, names each turn that went elsewhere than the hand, and returns whether none did. To move takes pixels right and down."""
    def sweep(way, speed, down=0):
        done, begun = 0, time.monotonic()
        while done != abs(way) or down:
            time.sleep(random.uniform(0.008, 0.016))
            there = min(abs(way), round((time.monotonic() - begun) * speed))
            move(there - done if way > 0 else done - there, down)
            done, down = there, 0

    wrong = []
    view, x, y = look()
    for number in range(1, count + 1):
        chance = random.Random(f"{seed} {who} {number}")
        length, is_left, speed = chance.randint(100, 1600), chance.random() < 0.5, 300 * (4000 / 300) ** chance.random()
        column, goes_elsewhere, rest = chance.randint(BAR, width - EDGE), chance.random() < 0.6, chance.uniform(0, 0.3)
        clicks, tremble, click, pause = chance.random() < 0.4, chance.randint(1, 3), chance.uniform(0.05, 0.15), chance.uniform(0.06, 0.3)
        hold, begins = chance.uniform(0.1, 0.2), "where the last one ended"
        if goes_elsewhere or number == 1 or x < BAR:
            sweep(round(column - x), 2000, round(row - y))
            x, y, begins = column, row, "elsewhere"
            time.sleep(rest)
        if clicks:
            begins += f", {1000 * pause:.0f} ms after a click that trembled"
            tremble *= 1 if x < width / 2 else -1
            press(True)
            time.sleep(click)
            move(tremble, 0)
            press(False)
            time.sleep(pause)
        else:
            tremble = 0
        begun = x + tremble
        if sends_places:  # no further than to the edge of the screen
            room = round(width - EDGE - begun), round(begun - EDGE)
            is_left ^= room[is_left] < 100
            length = min(length, room[is_left])
        way = -length if is_left else length
        press(True)
        time.sleep(hold)
        sweep(way, speed)
        press(False)

        before, ended, by = view, time.monotonic(), 360
        while abs(by) > CLOSE and time.monotonic() - ended < PATIENCE:
            view, *pointer = look()
            seen = (view - before + 180) % 360 - 180
            by = off(seen, begun, way + tremble, width, sends_places)
        x, y = (begun + way, y) if sends_places else pointer
        if abs(by) > CLOSE:
            wrong.append(by)
            print(f"    turn {number}, from column {begun:.0f}, {begins}, by {way} pixels with {speed:.0f} in a second:"
                  f" {(way + tremble) * TURN:.1f}° expected, {seen:.1f}° seen", flush=True)
    print(f"  {who}: {len(wrong)} of {count} turns went wrong" + (f", the worst by {max(map(abs, wrong)):.1f}°" if wrong else ""), flush=True)
    return not wrong
