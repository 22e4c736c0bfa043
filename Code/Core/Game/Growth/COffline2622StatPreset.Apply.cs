/*
 * Works out what a preset costs in stat points and money, checks it against the player, and sends
 * it to the server. OfferToApply runs first and puts the question; Apply runs when that is
 * answered with OK and checks the points. Both read the player's level and class at the moment of
 * the call, so the fee and the free points follow them.
 */
namespace Velquor.Core;

// What a preset may hold and what it costs, and the request for it.
public sealed partial class COffline2622StatPreset
{
    private const byte KindStats = 1;

    private static CPlayerMySelf? Me => CGameBase.s_pPlayer;

    public static int[] CurrentStats() =>
        Me?.m_InfoExt is { } own ? [own.iStrength, own.iStamina, own.iDexterity, own.iMagicAttak, own.iIntelligence] : new int[STATS];

    /// <summary>What the player's class starts with.</summary>
    public static int[] BaseStats() => (Me?.m_InfoBase.eClass % 100) switch
    {
        1 or 5 or 6 or 13 or 14 or 15 => [65, 65, 60, 50, 50],
        2 or 7 or 8 => [60, 60, 70, 50, 50],
        3 or 9 or 10 => [50, 50, 70, 50, 70],
        4 or 11 or 12 => [50, 60, 60, 50, 70],
        _ => [50, 60, 60, 50, 50],
    };

    public static int FreePoints() => StatRules.PointsAt(Me?.m_InfoBase.iLevel ?? 1);

    public static long Cost() => Me == null ? 0 : StatRules.PresetFee(Me.m_InfoBase.iLevel);

    /// <summary>"Equipped item": whether the character wears anything.</summary>
    public static bool TakiliEsya() => CGameProcedure.s_pProcMain?.m_pUIInventory.HasAnyItemInSlot() == true;

    /// <summary>
    /// NoSlot is -1, so a call with nothing selected ends here without a word.
    /// </summary>
    public void Apply(int slot)
    {
        if (Me == null || slot is < 0 or >= SLOTS)
            return;
        var stats = m_iSaved[slot].Zip(BaseStats(), (saved, start) => (Saved: saved, Start: start)).ToArray();
        // Only what lies above the start costs points: with a start of 65, a saved 80 costs 15 and
        // a saved 60 costs 0, not -5. The sum is a long because the saved values come from stored
        // text and may be any int.
        if (stats.Sum(stat => Math.Max(0, (long)stat.Saved - stat.Start)) > FreePoints())
            Say(Q7Lang.L("The preset needs more points than you have.", "Ön ayar elindekinden çok puan istiyor."));
        else
            COffline2622Merchant.Send(
                [Packets.WIZ_PRESET, KindStats, .. stats.Select(stat => (byte)Math.Clamp(stat.Saved, stat.Start, byte.MaxValue))]);
    }

    /// <summary>
    /// The first check that fails is the one the player is told of. Nothing is sent from here; only
    /// the OK of the box leads on to Apply.
    /// </summary>
    private void OfferToApply()
    {
        var fee = Q7Lang.Number(Cost());
        var money = Me?.m_InfoExt.iGold ?? 0;
        var number = m_iSelected + 1;
        if (m_iSelected == NoSlot || IsEmpty(m_iSelected))
            Uyar(Q7Lang.L("Select a saved preset first.", "Önce kayıtlı bir ön ayar seç."));
        else if (TakiliEsya())
            Uyar(Q7Lang.L("Take off all equipped items to apply a preset.", "Ön ayar için takılı bütün eşyaları çıkar."));
        else if (money < Cost())
            Uyar(Q7Lang.L($"Applying costs {fee} Crell; you have {Q7Lang.Number(money)}.", $"Uygulamak {fee} Crell tutar; sende {Q7Lang.Number(money)} var."));
        else
            Ask(MSGBOX_APPLY, Q7Lang.L($"Apply Save {number}? Fee: {fee} Crell.", $"Kayıt {number} uygulansın mı? Bedel: {fee} Crell."));
    }
}
