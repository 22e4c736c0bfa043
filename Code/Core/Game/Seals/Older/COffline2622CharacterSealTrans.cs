/*
 * Lets the player pick a ring whose SerialOf is above 0 and passes its bag slot to BeginUnseal.
 * Open2622 reuses or makes the one window and fills it from the bag. The base class asks Refusal
 * on a pick and calls Confirm or Cancel for the buttons.
 */
namespace Velquor.Core;

/// <summary>The ring to release, chosen for the older window that seals characters; players use <see cref="COffline2622CharSeal"/>.</summary>
public sealed class COffline2622CharacterSealTrans() : SealPickWindow("area_upgrade", null)
{
    public static COffline2622CharacterSealTrans? s_pInstance;

    private static string ChooseARing => Q7Lang.Ui("Choose a Cypher Ring with a sealed character.");

    public static void Open2622() => (s_pInstance = Made(s_pInstance, @"ui\re_character_seal_trans.uif", MoveBar))?.OpenWithBag();

    protected override string? Refusal(__IconItemSkill item) => COffline2622CharSealTip.SerialOf(item) > 0 ? null : ChooseARing;

    protected override void Confirm()
    {
        // Copied before Close, which clears the pick and sets m_iSelected back to -1.
        var cell = m_iSelected;
        if (cell < 0)
        {
            SystemMsg(ChooseARing);
            return;
        }
        Close();
        COffline2622CharacterSeal.BeginUnseal(cell);
    }

    protected override void Cancel() => Close();

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_pInstance);
}
