using System.Collections;
using System.Globalization;
using System.Numerics;

namespace Velquor.UI.Mobil;

// What shows that the auto-hunt plays, and where its window stands.
public sealed partial class MobilRefHud
{
    internal const string HuntCover = "mobil_genie_ortu"; // In English: "auto-hunt's cover".

    private const double HuntCoverSeconds = 0.25;
    private const float HuntDimming = 0.45f, HuntGap = 8;

    private static readonly Color s_huntShade = new(0, 0, 0, 0.38f);

    private bool _genieOrtuSon; // In English: "the last cover check".
    private double _genieOrtuSonraki; // In English: "the next cover check".

    // The auto-hunt uses the skills by itself, so the player's thumb has to keep off, unless he does the fighting. Potions and other items stay his: the auto-hunt
    // drinks only what lies in its own slots, and that runs out. In English: "what covers the ring while the auto-hunt is on".
    private void GenieHalkaOrtu()
    {
        if (Clock.Unscaled < _genieOrtuSonraki)
            return;
        _genieOrtuSonraki = Clock.Unscaled + HuntCoverSeconds;
        var main = CGameProcedure.s_pProcMain;
        var hunts = main is { m_bGenieOn25: true } && COffline2622Genie.s_pInstance is not { m_bAutoAttack: false };
        if (Part(SkillRing) is not { } ring || !hunts && !_genieOrtuSon)
            return;
        _genieOrtuSon = hunts;
        main?.m_pUIHotKeyDlg?.MobilKarart25(hunts);
        ring.Entity.All(s_slots, inactive: true);
        foreach (var slot in s_slots)
        {
            if (int.TryParse(slot.Entity.Name, NumberStyles.None, CultureInfo.InvariantCulture, out var number))
                Cover(slot.Entity, hunts && main?.m_pUIHotKeyDlg?.HasItemIn(number) != true);
        }
        s_slots.Clear();
    }

    private static void Cover(Entity slot, bool on)
    {
        var cover = slot.Child(HuntCover);
        if (!on && cover is not { Active: true })
            return; // what lies there says how dark it is
        if (cover is null)
        {
            cover = new Entity(HuntCover, slot, rect: true);
            cover.Rect!.Fill();
            cover.Add<GuiImage>().Color = s_huntShade;
            cover.Add<GuiButton>().Clicked.Add(TellWhoPlays);
        }
        cover.SiblingIndex = slot.ChildCount - 1;
        SetActive(cover, on);
        var dimmer = slot.GetOrAdd<MobilRefKarart>();
        if (on)
            (dimmer.DokunusAcik, dimmer.Oran) = (false, HuntDimming);
        dimmer.Enabled = on;
    }

    private static void TellWhoPlays() => TaskbarButtons.Refuse(Q7Lang.L(
        "Ridod plays for you. Stop him to use this yourself.", "Senin yerine Ridod oynuyor. Bunu kendin kullanmak için onu durdur."));

    // The auto-hunt takes skills from the tree, so both have to be seen. In English: "auto-hunt side by side".
    private IEnumerator GenieYanYanaCo()
    {
        yield return null;
        if (LastOpen("re_genie") is not { } hunt || LastOpen("re_skill") is not { } tree)
            yield break;
        var width = hunt.Rect.Rect.Width * ScaleOf(hunt);
        var limit = tree.Rect.Pos.X - HuntGap;
        if (hunt.Rect.Pos.X + width <= limit)
            yield break;
        hunt.Rect.Pos = hunt.Rect.Pos with { X = Math.Max(MobilRefYerlesim.Inset(_set).X, Math.Min(hunt.Rect.Pos.X, limit - width)) };
        MobilRefYerlesim.SyncPort(hunt);
        JoystickOrtu();
    }

    private UiWindow? LastOpen(string id)
    {
        for (var i = _set.OpenWindows.Count - 1; i >= 0; i--)
        {
            if (_set.OpenWindows[i] is { Alive: true, IsOpen: true } window && window.Id.Value == id)
                return window;
        }
        return null;
    }
}
