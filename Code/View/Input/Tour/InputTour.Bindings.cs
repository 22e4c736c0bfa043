using System.Collections;
using static Velquor.Core.DInput;

namespace Velquor.View;

// The player's choice of keys, tried on the key of the inventory.
internal sealed partial class InputTour
{
    private const string Inventory = "Window/Inventory", Skill = "Window/Skill";

    private IEnumerator ChangeKeys()
    {
        Line("== yeniden eşleme Window/Inventory → J"); // another key
        Check("I → J çakışmasız", InputBindings.SetBinding(Adapter, Inventory, "<Keyboard>/j").Count == 0); // without a conflict
        yield return Hold(Key.J);
        // The game keeps asking for DIK_I whatever the player chose, so the adapter has to report
        // that code for J.
        Check("J basılı → DIK_I (0x17) basılı ve iniş kenarı", _sA[DIK_I] == Held && _liA.IsKeyPress(DIK_I));
        Check("J basılı → ham DIK_J (0x24) de basılı", _sA[DIK_J] == Held);
        yield return Hold();
        // IsKeyPressed is the edge of letting go; IsKeyPress is the one of going down.
        Check("J bırakıldı → DIK_I çıkış kenarı", _liA.IsKeyPressed(DIK_I));
        yield return Hold(Key.I);
        Check("I basılı → DIK_I basılı DEĞİL (eski tuş bastırıldı)", _sA[DIK_I] == 0 && !_liA.IsKeyDown(DIK_I));
        yield return Hold();
        yield return LeaveGame();

        Conflict();
        Restore();
        yield return Hold(Key.I);
        Check("ResetAll sonrası I → yalnız DIK_I", Only(DIK_I));
        yield return Hold();
        Check("sabit: Chat/Open, System/Menu, Move/ForwardArrow, Pointer/Primary eşlenemez; Window/Inventory eşlenebilir", // which keys are fixed
            !Array.Exists(["Chat/Open", "System/Menu", "Move/ForwardArrow", "Pointer/Primary"], InputBindings.CanRebind) && InputBindings.CanRebind(Inventory));
    }

    // Outside the game itself keys are what they are.
    private IEnumerator LeaveGame()
    {
        Adapter.ForceGameplay = false;
        // ForceGameplay can't switch off a real game. If one is being played, J would still be
        // mapped and the check below would fail for no reason.
        if (Adapter.InGameplay)
        {
            Line("  --  oyun içindeyiz: oyun dışı bağlam sınaması atlandı"); // not to be tried in the game
        }
        else
        {
            yield return Hold(Key.J);
            Check("oyun dışı: J → yalnız ham DIK_J (DIK_I yok, başka bit yok)", Only(DIK_J));
            yield return Hold();
        }
        Adapter.ForceGameplay = true;
    }

    private void Conflict()
    {
        // A conflict is reported but the key is set all the same: K now belongs to both actions
        // until the skill's binding is cleared.
        var conflicts = InputBindings.SetBinding(Adapter, Inventory, "<Keyboard>/k");
        Check($"I → K çakışması bildirildi ({conflicts.FirstOrDefault()?.ToString() ?? "yok"})", // a conflict is told
            conflicts is [var only] && only.Actions.Contains(Inventory) && only.Actions.Contains(Skill));
        InputBindings.ClearBinding(Adapter, Skill);
        Check("çakışan Beceri tuşu kaldırılınca çakışma yok", InputBindings.FindConflicts(Adapter.Asset).Count == 0); // and gone without the other key
    }

    private void Restore()
    {
        var saved = InputBindings.ToJson(Adapter);
        // Back to the defaults first, so that K and the empty key can come from the saved text
        // alone.
        InputBindings.ResetAll(Adapter);
        Check("ResetAll sonrası varsayılan (I)", !InputAdapter.HasOverride(Adapter.Asset.Find(Inventory)!) && PathOf(Inventory) == "<Keyboard>/i");
        InputBindings.FromJson(Adapter, saved);
        Check("JSON'dan geri yükleme: Envanter K, Beceri boş", PathOf(Inventory) == "<Keyboard>/k" && PathOf(Skill) == "");
        InputBindings.ResetAll(Adapter);

        string PathOf(string action) => Adapter.Asset.Find(action)!.Bindings[0].EffectivePath;
    }

    // Holds these keys and no others, and samples the next frame.
    private IEnumerator Hold(params Key[] keys)
    {
        // The state is a whole keyboard: keys that aren't named go up, and Hold() lets go of
        // everything.
        Input.Queue(_kb, new KeyboardState(keys));
        yield return null;
        Tick();
    }
}
