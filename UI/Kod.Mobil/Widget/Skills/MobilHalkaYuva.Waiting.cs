using System.Globalization;
using System.Numerics;

namespace Velquor.UI.Mobil;

// How long the skills have to wait, and which cannot be paid for.
public sealed partial class MobilHalkaYuva
{
    private const string IconName = "CQ7UIIcon", PlateName = "zemin:mobil_cd_";
    private const double SecondsBetweenChecks = 0.2, SecondsBetweenSearches = 1;
    private const float NewWait = 0.05f, LeastStep = 0.002f, LeastTintSquared = 1e-10f;
    private const float Dimming = 0.6f;

    // In English: "recast names".
    private static readonly string[] s_CdAd87 = [.. Enumerable.Range(0, N).Select(static slot => string.Create(CultureInfo.InvariantCulture, $"{PlateName}{slot}"))];

    private static readonly Color s_dark = new(0.2f, 0.2f, 0.2f);

    // By slot: the shade, the whole wait, what was left of it in the last frame, and when to look for the shade again.
    private readonly GuiImage?[] _cdZemin = new GuiImage?[N]; // In English: "recast ground".
    private readonly float[] _cdToplam = new float[N], _cdOnceki = new float[N]; // In English: "recast total" and "recast before".
    private readonly double[] _cdAraSon87 = new double[N]; // In English: "recast search".

    private double _kaynakSon; // In English: "next check of the resources".

    /// <summary>The name of the shade that tells how long a slot has to wait. In English: "recast name".</summary>
    public static string CdAd87(int i) => s_CdAd87[i];

    /// <summary>Whether an object shows the icon of a skill. In English: "is it an icon".</summary>
    public static bool IkonMu87(Entity node) => node.Name == IconName;

    // In English: "fill of the waiting".
    private void BeklemeDolgu()
    {
        if (Bar is not { } bar)
            return;
        for (var slot = 0; slot < N; slot++)
        {
            if (ShadeOf(slot) is not { } shade)
                continue;
            var left = bar.MobilBeklemeKalan25(slot);
            if (left <= 0)
            {
                _cdOnceki[slot] = 0;
                _cdToplam[slot] = 0;
                continue;
            }
            if (left > _cdOnceki[slot] + NewWait || _cdToplam[slot] <= 0)
                _cdToplam[slot] = left;
            _cdOnceki[slot] = left;
            var fill = Math.Clamp(left / _cdToplam[slot], 0, 1);
            if (Math.Abs(shade.Amount - fill) > LeastStep)
                shade.Amount = fill;
        }
    }

    private GuiImage? ShadeOf(int slot)
    {
        if (_cdZemin[slot] is { Alive: true } known)
            return known;
        if (Clock.Unscaled < _cdAraSon87[slot])
            return null;
        _cdAraSon87[slot] = Clock.Unscaled + SecondsBetweenSearches;
        if (_hv!.Entity.Child(CdAd87(slot))?.Get<GuiImage>() is not { } shade)
            return null;
        (shade.Mode, shade.Fill, shade.FillOrigin) = (GuiDraw.Filled, GuiFill.Radial, new Vector2(0.5f, 1));
        (shade.Clockwise, shade.Hits) = (false, false);
        return _cdZemin[slot] = shade;
    }

    // In English: "dim by resources".
    private void KaynakKarart()
    {
        if (CGameProcedure.s_pProcMain is not { m_pUIHotKeyDlg: { } bar, m_pMagicSkillMng: { } skills } || CGameBase.s_pPlayer is null)
            return;
        for (var slot = 0; slot < N; slot++)
        {
            // While the auto-hunt's cover lies on a slot, that says how dark it is.
            if (_alan[slot] is { Alive: true, Entity: var area } && area.Child(MobilRefHud.HuntCover) is not { Active: true })
                Dim(area, bar.m_pMyHotkey[bar.m_iCurPage, slot]?.pSkill is { } skill && !CanPay(skills, skill));
        }
    }

    private static bool CanPay(CMagicSkillMng skills, __TABLE_UPC_SKILL skill) =>
        skills.HasRequiredMana(skill) && skills.HasRequiredHealth(skill) && skills.HasRequiredExhaustItem(skill) && skills.HasEquippedRequiredItemGroup(skill);

    // It can be tapped all the same: the game then says what lacks.
    private static void Dim(Entity area, bool on)
    {
        var dimmer = area.Get<MobilRefKarart>();
        if (dimmer is null)
            (dimmer = area.Add<MobilRefKarart>()).Enabled = false;
        if (on)
            (dimmer.Oran, dimmer.DokunusAcik) = (Dimming, true);
        dimmer.Enabled = on;
        var tint = on ? s_dark : Color.White;
        foreach (var child in area)
        {
            if (IkonMu87(child) && child.Get<GuiGraphic>() is { } icon && Vector4.DistanceSquared(icon.Tint.ToVector(), tint.ToVector()) >= LeastTintSquared)
                icon.Tint = tint;
        }
    }
}
