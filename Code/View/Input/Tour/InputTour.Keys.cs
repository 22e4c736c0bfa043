/*
 * Presses the default control of each scan code and virtual key row in the table, and checks what
 * arrives frame by frame. PressAll takes the rows one at a time, Find turns a row into a control,
 * and PressOne plays the presses. After each sample by Tick, Compare looks at the adapter's answer
 * and Expect at what _liA makes of scan codes. TurnWheel tests the wheel by itself.
 */
using System.Collections;
using System.Numerics;

namespace Velquor.View;

// Every row of the table, pressed and let go, and the wheel.
internal sealed partial class InputTour
{
    private const byte Held = RawInput.Down;

    private IEnumerator PressAll()
    {
        foreach (var entry in InputPortMap.Entries)
        {
            // The pattern covers both kinds before && applies, so Find runs for either one; rows
            // of other kinds are passed over without a check.
            if (entry.Kind is InputPortKind.Dik or InputPortKind.Vk && Find(entry) is { } control)
                yield return PressOne(entry, control);
        }
    }

    // The control that the row's action has by default. Without one a check fails.
    private InputControl? Find(InputPortEntry entry)
    {
        if (Adapter.Asset.Find(entry.Action) is not { } action)
        {
            Check(entry.Action + ": eylem varlıkta yok", false); // no such action
            return null;
        }
        // Path is the default binding, while EffectivePath would include the player's override. An
        // index outside the list gives null, which Resolve turns into a failed check below.
        var path = action.Bindings.ElementAtOrDefault(InputBindings.KeyboardBindingIndex(action))?.Path;
        var control = Resolve(path);
        if (control == null)
            Check($"{entry.Action}: varsayılan bağlama çözülemedi ({path})", false); // its binding leads nowhere
        else
            Line($"== {entry.Action}  {InputBindings.Display(path)} → {InputPortMap.CodeName(entry)}  [{entry.PortEvent}]");
        return control;
    }

    private IEnumerator PressOne(InputPortEntry entry, InputControl control)
    {
        var isKey = entry.Kind == InputPortKind.Dik;
        // Skipped for a control that isn't on the keyboard, as it has no scan code to compare.
        if (isKey && KeyOf(control) is var key and not Key.None)
            Check(entry.Action + ": varsayılan tuşun DIK'ı = port kodu", DikTable.Of(key) == entry.Code); // the key's scan code is the row's

        // Three samples follow: the first must show the edge of going down, the second the key
        // held without an edge, and the third, after release, the edge of going up.
        Press(control, true);
        yield return null;
        See("iniş", down: true, press: true, released: false); // going down
        yield return null;
        See("basılı", down: true, press: false, released: false); // held
        Press(control, false);
        yield return null;
        See("çıkış", down: false, press: false, released: true); // going up

        // Both states reach the devices within one frame, so the key is already up when the sample
        // is taken. Scan codes and rows marked Tap must still read as down for this one sample, or
        // quick presses would be lost; other virtual keys must read as up.
        Press(control, true);
        Press(control, false);
        yield return null;
        Tick();
        Compare(entry, "aynı karede bas-bırak", isKey || entry.Tap); // pressed and let go within a frame
        if (isKey)
            Expect(entry, "aynı karede bas-bırak", down: true, press: true, released: false);
        // The remembered press may last one sample. The next one has to show the key up, with its
        // release edge.
        yield return null;
        Tick();
        Compare(entry, "bas-bırak sonrası", false); // after that
        if (isKey)
            Expect(entry, "bas-bırak sonrası", down: false, press: false, released: true);

        void See(string phase, bool down, bool press, bool released)
        {
            Tick();
            Compare(entry, phase, down);
            Expect(entry, phase, down, press, released);
        }
    }

    // What the adapter tells: nothing but this key may be down.
    private void Compare(InputPortEntry entry, string phase, bool down)
    {
        // While the key is up, -1 is passed, which matches no index, so all 256 bytes must be 0.
        if (entry.Kind == InputPortKind.Dik)
        {
            Check($"{entry.Action} {phase}: DIK durumu beklenen ham durum (yalnız {(down ? InputPortMap.CodeName(entry) : "boş")})", Only(down ? entry.Code : -1));
            return;
        }
        var actual = Adapter.IsVkDown(entry.Code);
        Check($"{entry.Action} {phase}: VK 0x{entry.Code:X2} = {down} ({actual})", actual == down);
    }

    // What the game's own input makes of it.
    private void Expect(InputPortEntry entry, string phase, bool down, bool press, bool released)
    {
        // The three answers are compared as one, so a wrong edge fails the check even if the key's
        // state is right. Virtual keys have no edges here, and press and released are ignored for
        // them.
        if (entry.Kind == InputPortKind.Dik)
        {
            Check($"{entry.Action} {phase}: port {InputPortMap.CodeName(entry)} basılı={down} iniş={press} çıkış={released}",
                (_liA.IsKeyDown(entry.Code), _liA.IsKeyPress(entry.Code), _liA.IsKeyPressed(entry.Code)) == (down, press, released));
        }
        else
        {
            Check($"{entry.Action} {phase}: VK 0x{entry.Code:X2} basılı={down}", Adapter.IsVkDown(entry.Code) == down);
        }
    }

    // Whether this scan code is the only one that is held; -1 for none.
    private bool Only(int code)
    {
        for (var i = 0; i < _sA.Length; i++)
        {
            // Asks for exactly Held at the code and 0 elsewhere, so a stray second key fails too.
            if (_sA[i] != (i == code ? Held : 0))
                return false;
        }
        return true;
    }

    private IEnumerator TurnWheel()
    {
        const int notch = 120;
        const float leastDifference = 1e-6f;
        Input.Queue(_mouse, new MouseState { Scroll = new Vector2(0, notch) });
        yield return null;
        // No Tick here: the wheel is read straight from the mouse and the adapter, which needs the
        // tour's mouse to be the current one.
        UseDevices();
        var (scroll, wheel) = (_mouse.Scroll.Y, Adapter.ReadWheel());
        // The tolerance grows with the value: at 120 the two may differ by less than 0.00012.
        // Asking for more than 0 keeps two zeros from passing as equal.
        Check(FormattableString.Invariant($"Camera/Zoom: tekerlek = farenin scroll.y'si ({scroll} / {wheel}) ve > 0"),
            wheel > 0 && MathF.Abs(wheel - scroll) < leastDifference * MathF.Max(wheel, MathF.Abs(scroll)));
        // Clears the scroll and lets a frame pass, so that the key changes that follow start with
        // a still mouse.
        Input.Queue(_mouse, new MouseState());
        yield return null;
    }
}
