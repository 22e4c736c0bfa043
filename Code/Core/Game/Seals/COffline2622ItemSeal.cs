/*
 * Seals a bag item or lifts its seal. Confirm picks the request from the item's flag, Ask puts the
 * question and then opens the keypad, and Send remembers the request and hands it to HostItemSeal.
 * OnResult sorts the answers: types above Unlock go to COffline2622HermeticSeal, and the others
 * update the bag and are offered to CUIMobilEsyaKilit25 before this window reports them. The fee,
 * CanSeal and FailureText also serve that panel, so a change to them affects both.
 */
using static Velquor.Core.COffline2622Seal;

namespace Velquor.Core;

/// <summary>Seals an item of the bag against theft, or lifts its seal.</summary>
public sealed class COffline2622ItemSeal() : SealPickWindow("area_upgrade", "area_result")
{
    /// <summary>
    /// Having exactly this much gold is enough to seal. Confirm does not check the gold for
    /// lifting.
    /// </summary>
    public const int Fee = 1_000_000;

    public const uint TextAskSeal = 15110, TextAskLift = 15111, TextTooPoor = 15114, TextNotSealable = 19000;

    /// <summary>
    /// A byFlag25 value that CanSeal refuses, like those of rented and character-sealed items.
    /// </summary>
    private const byte Duplicate = 3;
    private const uint TextLacking = 15105, TextSealFailed = 15115, TextLiftFailed = 15116;

    public static COffline2622ItemSeal? s_pInstance;

    /// <summary>
    /// The last request, kept so that it can be repeated with a newly chosen code when the answer
    /// is NoCodeYet. The item number of that answer must match.
    /// </summary>
    private byte m_byLastType;
    private uint m_dwLastItem;
    private byte m_byLastPos;

    public static void Open2622()
    {
        // This window opens only when Ac25 answers false; true means the panel has taken over.
        if (!CUIMobilEsyaKilit25.Ac25(false))
            (s_pInstance = Made(s_pInstance, @"ui\re_item_seal.uif", MoveBar))?.OpenWithBag();
    }

    /// <summary>Takes the server's answer to a request of this window or of the one for bindings.</summary>
    public static void OnResult(byte type, byte result, uint item, int cell)
    {
        if (type > SealRequest.Unlock)
        {
            COffline2622HermeticSeal.OnResult(type, result, item, cell);
            return;
        }
        var isSeal = type == SealRequest.Lock;
        // The flag changes before either window handles the answer, so both draw the bag in its
        // new state. Lifting sets the flag to its default.
        if (result == SealRequest.Done)
            SetFlag(item, cell, isSeal ? FLAG_SEALED : default);
        // True means the panel has dealt with the answer, and reporting it here as well would tell
        // the player twice.
        if (CUIMobilEsyaKilit25.Sonuc25(type, result, item, cell))
            return;
        if (result == SealRequest.Done)
        {
            SystemMsg(Q7Lang.Ui(isSeal ? "The item is sealed." : "The seal of the item is lifted."));
            s_pInstance?.ShowResult(cell);
        }
        else if (result == SealRequest.NoCodeYet && s_pInstance is { } window && window.m_dwLastItem == item)
            COffline2622SealKey.AskNew(code => window.Send(window.m_byLastType, window.m_dwLastItem, window.m_byLastPos, code));
        else
            Tell(FailureText(result, isSeal));
    }

    /// <summary>Whether an item can have a seal of its own; those that stack, are rented or bound to a character cannot.</summary>
    public static bool CanSeal(__IconItemSkill item) =>
        item.pItemBasic?.byContable is not (1 or 3) && item.byFlag25 is not (FLAG_RENTED or FLAG_CHAR_SEAL or Duplicate);

    /// <summary>What the player is told when the server has refused.</summary>
    public static uint FailureText(byte result, bool isSeal) => result switch
    {
        SealRequest.CannotPay => TextTooPoor,
        SealRequest.WrongCode => COffline2622SealKey.TextWrongCode,
        SealRequest.Lacking => TextLacking,
        SealRequest.NoCodeYet => COffline2622SealKey.TextNoCode,
        _ => isSeal ? TextSealFailed : TextLiftFailed,
    };

    public void Send(byte type, uint item, int cell, string code)
    {
        // Remembered before sending, so an answer that comes during the call already finds the
        // request. The cell is narrowed to a byte and therefore has to stay below 256.
        m_byLastType = type;
        m_dwLastItem = item;
        m_byLastPos = (byte)cell;
        if (HostItemSeal is { } send)
            send(type, item, cell, code);
        else
            SystemMsg(Q7Lang.Ui("Not connected."));
    }

    protected override string? Refusal(__IconItemSkill item) => CanSeal(item) ? null : Txt(TextNotSealable);

    protected override void Confirm()
    {
        // A sealed item is tested before the gold, so a player short of the fee can still ask to
        // lift a seal. Without a player the gold comparison is false and the text for too little
        // gold appears.
        if (Selected is not { } item)
            Tell(TextPickOne);
        else if (item.byFlag25 == FLAG_SEALED)
            Ask(TextAskLift, SealRequest.Unlock, item.GetItemID(), m_iSelected);
        else if (CGameBase.s_pPlayer?.m_InfoExt.iGold >= Fee)
            Ask(TextAskSeal, SealRequest.Lock, item.GetItemID(), m_iSelected);
        else
            Tell(TextTooPoor);
    }

    /// <summary>
    /// The keypad opens only after the player agrees. Item and cell are passed as values, so a
    /// later selection does not alter the request.
    /// </summary>
    private void Ask(uint question, byte type, uint item, int cell) =>
        COffline2622Prompt.Choose("", Txt(question), () => COffline2622SealKey.Ask(code => Send(type, item, cell, code)), null);

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_pInstance);
}
