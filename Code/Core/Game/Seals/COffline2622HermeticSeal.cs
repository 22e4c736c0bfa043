/*
 * Releases the binding of a bag item: the player picks a bound item, types the seal code on the
 * keypad, and an Unbind request goes out through HostItemSeal. The item's flag changes only when
 * OnResult brings the answer, which COffline2622ItemSeal.OnResult passes on for request types
 * above Unlock. The cost per item number lives in s_Need, written from the item's own data on
 * selection and by RecvNeed when the server names a count. The window is dropped with the
 * character, while the costs last as long as the client.
 */
using System.Globalization;
using static Velquor.Core.COffline2622Seal;

namespace Velquor.Core;

/// <summary>Releases the binding of an item of the bag, which costs release items.</summary>
public sealed class COffline2622HermeticSeal() : SealPickWindow("a_hermetic_seal", "a_result")
{
    /// <summary>The item that pays for a release.</summary>
    public const uint ITEM_SEALED = 810890000;

    private const uint TextNeeds = 4613, TextFailed = 19002, TextTooFew = 19005;
    private const int SmallestFont = 7;

    public static COffline2622HermeticSeal? s_pInstance;

    /// <summary>How many release items an item needs, by its number.</summary>
    private static readonly Dictionary<uint, int> s_Need = [];

    /// <summary>The release items that the player has.</summary>
    public __IconItemSkill? m_pStone;

    public static void Open2622() => (s_pInstance = Made(s_pInstance, @"ui\re_itemhermeticseal.uif", MoveBar))?.OpenWithBag();

    /// <summary>The server tells how many release items an item needs.</summary>
    public static void RecvNeed(uint item, int count)
    {
        // Kept even when no window shows the item, because OnReleased reads the count for its
        // refusal text.
        s_Need[item] = count;
        if (s_pInstance is { m_bVisible: true } window && window.Selected?.GetItemID() == item)
            window.ShowNeed(count);
    }

    public static void OnResult(byte type, byte result, uint item, int cell)
    {
        // Bind answers only touch the flag in the bag: Done sets it, and a refusal turns a cell
        // marked as bound back to not bound.
        if (type == SealRequest.Unbind)
            OnReleased(result, item, cell);
        else if (type == SealRequest.Bind && result == SealRequest.Done)
            SetFlag(item, cell, FLAG_BOUND);
        else if (type == SealRequest.Bind && BagItem(cell) is { byFlag25: FLAG_BOUND } unbound)
            unbound.byFlag25 = FLAG_NOT_BOUND;
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        // Without the group the loop runs over an empty list, so loading still succeeds.
        foreach (var text in Find("grp_item_num")?.m_Children.OfType<CQ7UIString>() ?? [])
            Shrink(text);
        return true;
    }

    public override void Select(int cell)
    {
        // The old icon and count go first, so a selection that ends up empty shows no cost of the
        // item before it.
        DropIcon(ref m_pStone);
        Text("str_id", "");
        Show("grp_item_num", false);
        base.Select(cell);
        // A missing or negative siBound becomes 0, so -1 gives a need of 0. This replaces a count
        // that RecvNeed stored earlier for the same number.
        if (Selected is { } item)
            ShowNeed(s_Need[item.GetItemID()] = Math.Max(0, (int)(item.pItemBasic?.siBound ?? 0)));
    }

    public override __IconItemSkill? OfflineTooltipItem(CQ7UIIcon icon) => icon == m_pStone?.pUIIcon ? m_pStone : base.OfflineTooltipItem(icon);

    protected override string? Refusal(__IconItemSkill item) => item.byFlag25 == FLAG_BOUND ? null : Q7Lang.Ui("Choose a bound item.");

    protected override void Confirm()
    {
        if (Selected is not { } item)
        {
            Tell(TextPickOne);
            return;
        }
        // Number and cell are copied now, because the selection can change while the keypad waits
        // for the code.
        var (number, cell) = (item.GetItemID(), m_iSelected);
        COffline2622SealKey.Ask(code =>
        {
            Text("str_id", new string('*', code.Length));
            Send(number, cell, code);
        });
    }

    private static void Send(uint item, int cell, string code) => HostItemSeal?.Invoke(SealRequest.Unbind, item, cell, code);

    private static void OnReleased(byte result, uint item, int cell)
    {
        switch (result)
        {
            case SealRequest.Done:
                SetFlag(item, cell, FLAG_NOT_BOUND);
                SystemMsg(Q7Lang.Ui("The binding of the item is released."));
                s_pInstance?.ShowResult(cell);
                break;
            // With a known need the text names the count; without one the general text is used.
            case SealRequest.CannotPay or SealRequest.Lacking:
                SystemMsg(s_Need.TryGetValue(item, out var need) ? COffline2622Merchant.Printf(TextNeeds, need) : Txt(TextTooFew));
                break;
            case SealRequest.WrongCode:
                Tell(COffline2622SealKey.TextWrongCode);
                break;
            // The account has no code, so the player chooses one, and the same release is sent
            // again once the server has taken it.
            case SealRequest.NoCodeYet:
                COffline2622SealKey.AskNew(code => Send(item, cell, code));
                break;
            default:
                Tell(TextFailed);
                break;
        }
    }

    private static void Shrink(CQ7UIString text)
    {
        // Lowers the height by one and measures again until the text fits. From 9 it tries 8, then
        // 7, and stops there even if the text is still too wide.
        var flags = text.GetFontFlags();
        for (var height = text.GetFontHeight(); height > SmallestFont && text.GetStringRealWidth(text.m_szString) > text.GetWidth();)
            text.SetFont(text.GetFontName(), --height, (flags & CDFont.D3DFONT_BOLD) != 0, (flags & CDFont.D3DFONT_ITALIC) != 0);
    }

    private void ShowNeed(int need)
    {
        Show("grp_item_num", true);
        Text("s_hermetic_num", need.ToString(CultureInfo.InvariantCulture));
        // RecvNeed can come here again for the same selection, so the former icon is dropped
        // before another is made.
        DropIcon(ref m_pStone);
        // Adds up the matching stacks over the whole bag. A stack with a count of 0 still counts
        // as one, so stacks of 3 and 0 give 4.
        var owned = Enumerable.Range(0, BagCells).Select(BagItem)
            .Sum(item => item?.GetItemID() == ITEM_SEALED ? Math.Max(1, item.iCount) : 0);
        // An item that needs nothing gets no icon, though its 0 is shown as the number.
        if (need > 0 && Find("a_m_0") is { } area)
            m_pStone = ItemIcon(ITEM_SEALED, owned, this, area.m_rcRegion);
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_pInstance);

    /// <summary>
    /// Needs are keyed by item number and not by character, so they survive a change of character.
    /// </summary>
    [Reset(Lifetime.Client)]
    private static void ForgetNeeds() => s_Need.Clear();
}
