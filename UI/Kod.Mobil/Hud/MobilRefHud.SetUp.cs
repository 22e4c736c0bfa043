using System.Collections;

namespace Velquor.UI.Mobil;

// Gives the parts what they need besides their places, and brings back where this character had them.
public sealed partial class MobilRefHud
{
    /// <summary>How much larger than designed the player's bars show. In English: "scale of the life bar".</summary>
    private const float HpOlcek = 1.18f;

    private const string LifeBar = "re_hpbar", HuntBar = "re_genie_sub", ChatBox = "re_chatting_box", InfoBox = "re_information_box";

    // What a character may put elsewhere.
    private static readonly string[] s_movable = [LifeBar, HuntBar, ChatBox, InfoBox];
    private static readonly string[] s_singleLines = ["txt_fps", "txt_ping", "txt_saat", "txt_pil", "btn_menu", "kamera"];

    private string? _yuklenenAd; // In English: "whose places were loaded".
    private string? _foldedBy; // whose chat and information may be folded

    // In English: "set up the arrangement".
    private void DuzenKur()
    {
        if (Part(LifeBar) is { } life)
            SetUpLifeBar(life);
        foreach (var id in s_movable)
        {
            if (Part(id) is { } part)
                MobilHudSurukle.Kur(part);
        }
        MobilGenieCubuk.Kur(Part(HuntBar));
        if (_hud)
        {
            foreach (var id in s_singleLines)
                SingleLines(_hud.Node(id));
            KatlamaDugmeleri();
        }
        Restore();
    }

    private void SetUpLifeBar(UiWindow life)
    {
        ScaleTo(life, HpOlcek);
        MobilBufSatiri.Kur(life);
        var name = life.Txt("text_level_id");
        MobilKazanimYazisi.Kur(_set, name?.Font);
        if (!name)
            return;
        TekSatir(name);
        MobilYaziSerbest.Kur(name.Entity);
    }

    private static void ScaleTo(UiWindow w, float scale)
    {
        if (w.Entity.Get<MobilRefAnchor>() is not { } anchor || Math.Abs(anchor.olcek - scale) <= 0.001f)
            return;
        anchor.olcek = scale;
        MobilRefYerlesim.Place(w, false);
    }

    /// <summary>Puts everything back that the character has moved or enlarged.</summary>
    internal static void PutBack()
    {
        HudMemory.Forget();
        if (!Instance)
            return;
        if (Instance.Part(LifeBar)?.Entity.Get<MobilBufSatiri>() is { } effects)
            effects.PutBack();
        Instance._yuklenenAd = null;
        Instance.Duzenle();
    }

    // Once for each character, and again when the game has made its windows anew.
    private void Restore()
    {
        if (!_inGame || CGameBase.s_pPlayer?.IDString() is not { Length: > 0 } name || name == _yuklenenAd)
            return;
        _yuklenenAd = name;
        if (_foldedBy != name)
        {
            _foldedBy = name;
            _chatFolded = _infoFolded = false;
        }
        foreach (var id in s_movable)
        {
            if (Part(id) is not { } part)
                continue;
            var wasMoved = part.Entity.Get<MobilRefAnchor>() is { kullanici: true };
            if (MobilHudSurukle.Yukle(part) || wasMoved)
                MobilRefYerlesim.Place(part, false);
        }
        _sohbetTasi?.Yukle();
        _bilgiTasi?.Yukle();
        Run(BoyutYukleCo85());
    }

    // The boxes have the lines of the game by then. In English: "load the sizes".
    private IEnumerator BoyutYukleCo85()
    {
        yield return null;
        yield return null;
        BoyutYukle85();
    }
}
