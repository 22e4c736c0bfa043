/*
 * Runs a crafting window that copies bag items into ten material cells and one cell for the shadow
 * piece, then sends their bag slots to the server. `Open2622` ties it to an NPC and starts it
 * empty. `OnIconDown` places a bag item or takes a placed one out, and a stack first passes
 * through the count box of `AskCount` and `AskOk`. `m_pMat` and `m_iMatBag` run in parallel by
 * cell, with -1 for a free one, and `Place` and `Empty` keep them in step. `Recv` reports the
 * answer and starts the cells afresh.
 */
using System.Globalization;
using System.Text;
using static Velquor.Core.ControlNumbers;

namespace Velquor.Core;

/// <summary>The older window of crafting, which nothing opens; players use <see cref="CUIItemCreator25"/>.</summary>
public sealed partial class COffline2622Combinate : COffline2622BagWindow
{
    public const uint ITEM_SHADOW_PIECE = 700009000;
    public const int MATERIALS = 10;

    private const string Layout = @"ui\re_combinateitem.uif";
    /// <summary>
    /// `CountDigits` and `LargestCount` belong with the `D3` in `Send`: a count above 999 would
    /// take a fourth digit and shift the digits after it.
    /// </summary>
    private const int MoveBar = 50, ShadowCell = MATERIALS, CountDigits = 3, LargestCount = 999;
    private const byte Combine = 11, Succeeded = 1, Failed = 2;

    public static COffline2622Combinate? s_pInstance;

    // The materials and, last, the shadow piece: copies with the placed count, and the slots that they come from
    public readonly __IconItemSkill?[] m_pMat = new __IconItemSkill?[MATERIALS + 1];
    private readonly int[] m_iMatBag = [.. Enumerable.Repeat(-1, MATERIALS + 1)];
    private __IconItemSkill? m_pResult, m_pAsk;
    private CQ7UIBase? m_pInput;
    private CQ7UIEdit? m_pEdit;
    private int m_iAskBag = -1;
    private uint m_dwNpc;

    private IEnumerable<__IconItemSkill> Materials => m_pMat.Take(MATERIALS).OfType<__IconItemSkill>();

    public static void Open2622(uint npc)
    {
        if ((s_pInstance = Made(s_pInstance, Layout, MoveBar)) is not { } window)
            return;
        window.m_dwNpc = npc;
        window.FillBag();
        window.ClearAll();
        window.Open();
    }

    /// <summary>Takes the answer to a combination.</summary>
    public static void Recv(byte[]? body)
    {
        var answer = new COffline2622Seal.Rd(body);
        var result = answer.B();
        // Reads past a value that stands before the product; without this call `product` would
        // receive it.
        answer.D();
        var product = answer.D();
        SystemMsg(result switch
        {
            Succeeded => Q7Lang.Ui("The combination succeeded: ") + ItemName(product),
            Failed => Q7Lang.Ui("The combination failed: the materials are gone."),
            _ => Q7Lang.Ui("These materials do not make a combination of this craftsman."),
        });
        // The message above appears even with the window closed. Any other result leaves the cells
        // as they are, so the player can change the materials and try again.
        if (result is not (Succeeded or Failed) || s_pInstance is not { m_bVisible: true } window)
            return;
        window.FillBag();
        window.ClearAll();
        // Comes after `ClearAll`, which would drop the product again.
        if (result == Succeeded)
            window.m_pResult = window.Find("area_m_result").ShowItem(product);
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        m_pInput = Find("Input_count");
        m_pEdit = Find<CQ7UIEdit>("edit_input");
        _rate = Str("txt_oran");
        m_pEdit?.SetMaxString(CountDigits);
        return true;
    }

    public override void Close()
    {
        ClearAll();
        COffline2622CombineBook.Hide();
        base.Close();
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        switch (id)
        {
            // The count box has a button with the same name, told apart by its parent. This case
            // must stand before the plain one, or confirming a count would send the combination.
            case "btn_ok" when sender.m_pParent == m_pInput:
                AskOk();
                return true;
            case "btn_ok":
                Send();
                return true;
            case "btn_cancel" when CMobilVeri25.MobilPrefab(this):
                Close();
                return true;
            case "btn_cancel":
                ClearAll();
                return true;
            case "btn_method":
                COffline2622CombineBook.Open2622();
                return true;
            default:
                return base.OnButton(id, sender);
        }
    }

    public override bool OnEditReturn(CQ7UIEdit edit)
    {
        AskOk();
        return true;
    }

    public override bool OnIconDown(CQ7UIBase icon)
    {
        icon.m_pParent?.Idle(); // nothing is dragged here
        if (BagIndexOf(icon) is >= 0 and var slot)
            TakeFromBag(slot);
        else if (m_pMat.IndexOfIcon(icon) is >= 0 and var cell)
            Empty(cell);
        else
            return false;
        return true;
    }

    protected override bool IsPlaced(CQ7UIBase icon) => m_pMat.IndexOfIcon(icon) >= 0;

    protected override bool IsPicked(int slot) => m_iMatBag.Contains(slot);

    protected override void TakeBack(int slot)
    {
        if (Array.IndexOf(m_iMatBag, slot) is >= 0 and var cell)
            Empty(cell);
        if (slot == m_iAskBag)
            CloseAsk();
    }

    private void TakeFromBag(int slot)
    {
        // A bag slot can fill one cell at most, so a second tap on a placed item does nothing
        // here.
        if (IsPicked(slot) || m_pBag[slot] is not { } item)
            return;
        // The shadow piece has its own cell and goes in singly, without a question about the
        // count. Another one replaces it, since `Place` empties the cell first.
        if (item.GetItemID() == ITEM_SHADOW_PIECE)
            Place(ShadowCell, slot, 1);
        else if (item.IsStackable() && item.iCount > 1)
            AskCount(slot, item);
        else
            AddMaterial(slot, 1);
    }

    private void AddMaterial(int slot, int count)
    {
        // Searches the first ten entries only, so a material never lands in the shadow cell at
        // index 10. With cells 0 and 2 taken, it finds 1.
        if (Array.IndexOf(m_iMatBag, -1, 0, MATERIALS) is not (>= 0 and var cell))
        {
            SystemMsg(Q7Lang.Ui("There is no room for more materials."));
            return;
        }
        Place(cell, slot, count);
        DropProduct();
    }

    private void Place(int cell, int slot, int count)
    {
        // Emptying first releases the old icon and sets the slot to -1, so the cell stays free if
        // no copy can be shown.
        Empty(cell);
        if ((m_pMat[cell] = Find(Numbered("area_m_", cell)).ShowCopy(m_pBag[slot])) is not { } copy)
            return;
        (m_iMatBag[cell], copy.iCount) = (slot, count);
        Text(Numbered("m_count_", cell), count > 1 ? Num(count) : "");
    }

    private void Empty(int cell)
    {
        DropIcon(ref m_pMat[cell]);
        m_iMatBag[cell] = -1;
        Text(Numbered("m_count_", cell), "");
        // `Place` passes through here too, so filling a cell renews the preview as well.
        _previewed = null;
    }

    private void DropProduct()
    {
        DropIcon(ref m_pResult);
        Text("m_count_result", "");
    }

    private void ClearAll()
    {
        for (var cell = 0; cell < m_pMat.Length; cell++)
            Empty(cell);
        DropProduct();
        CloseAsk();
    }

    private void AskCount(int slot, __IconItemSkill stack)
    {
        // Ends an earlier question first. It must precede the next line, because it sets
        // `m_iAskBag` to -1.
        CloseAsk();
        m_iAskBag = slot;
        m_pInput?.SetVisible(true);
        Text(m_pInput, "text_title", CUITransactionDlg.GetItemName(stack));
        Text(m_pInput, "text_count", Numbered("", stack.iCount));
        m_pAsk = COfflineUI.Find(m_pInput, "area_icon").ShowCopy(stack);
        m_pEdit?.Ask();
        m_pEdit?.Preset("1");
    }

    private void AskOk()
    {
        // Kept in a local because `CloseAsk` resets the field before `AddMaterial` needs the slot.
        var slot = m_iAskBag;
        if (slot < 0 || m_pBag[slot] is not { } stack)
        {
            CloseAsk();
        }
        else if (TypedAmount.Of(m_pEdit?.GetString()) is >= 1 and <= LargestCount and var count
            && count <= stack.iCount)
        {
            CloseAsk();
            AddMaterial(slot, count);
        }
        else
        {
            // The box stays open, so the player can correct the number.
            SystemMsg(Q7Lang.Ui("Enter a valid count."));
        }
    }

    private void CloseAsk()
    {
        DropIcon(ref m_pAsk);
        m_iAskBag = -1;
        m_pInput?.SetVisible(false);
        m_pEdit?.KillFocus();
    }

    private void Send()
    {
        // Leaves the shadow piece out, as it has its own fields in the request.
        int[] slots = [.. m_iMatBag.Take(MATERIALS).Where(slot => slot >= 0)];
        if (slots.Length == 0)
        {
            SystemMsg(Q7Lang.Ui("Put the materials of a combination first."));
            return;
        }
        var shadow = m_iMatBag[ShadowCell];
        // Without a shadow piece both its item and its slot are sent as 0, so the item field tells
        // whether slot 0 is meant.
        var request = new COffline2622Seal.Buf().B(Combine).D(m_dwNpc).D(shadow < 0 ? 0 : ITEM_SHADOW_PIECE).B(Math.Max(0, shadow)).B(slots.Length);
        foreach (var slot in slots)
            request.B(slot);
        request.B(0);
        // Each material becomes nine digits of item number and three of count, with nothing
        // between: 5 of item 389160000 give 389160000005. They follow the order of the cells, as
        // the slots above do.
        var digits = string.Concat(Materials.Select(item => string.Create(CultureInfo.InvariantCulture, $"{item.GetItemID():D9}{item.iCount:D3}")));
        foreach (var digit in Encoding.ASCII.GetBytes(digits))
            request.B(digit);
        COffline2622Seal.Raw(request);
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_pInstance);
}
