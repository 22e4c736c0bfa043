/*
 * Runs the window in which an egg is hatched under a name or a pet's look is changed with a
 * scroll. A click on a bag item shows it in a cell and records its bag slot, so a cell is an icon
 * together with a slot number. Confirm checks the cells, sets _isAsked and calls HostHatch or
 * HostTransform. Further requests are then blocked until Recv25 brings the answer or Clear empties
 * the window. On success Recv25 swaps the cells for the resulting item.
 */
namespace Velquor.Core;

/// <summary>Hatches an egg into a pet with a name, or changes how a pet looks with a scroll.</summary>
public sealed class COffline2622PetUpgrade : COffline2622BagWindow
{
    public const byte KIND_EGG = 150, KIND_PET = 151;

    private const int MoveBar = 40, LongestName = 15, Materials = 3;

    public static COffline2622PetUpgrade? s_pInstance;

    // The game's requests to the server
    public static Action<int, int, uint, string>? HostHatch;
    public static Action<int, int, uint, int, uint>? HostTransform;

    public __IconItemSkill? m_pPet, m_pResult;
    public readonly __IconItemSkill?[] m_pMat = new __IconItemSkill?[Materials];

    // Slots of the bag, -1 for none
    public int m_iPetPos = -1;
    /// <summary>
    /// Runs parallel to m_pMat: the same index means the same cell, so both are set and emptied
    /// together.
    /// </summary>
    public readonly int[] m_iMatPos = [-1, -1, -1];

    public int m_iNpcID;

    // The server has not answered yet. Asked twice, it would use up a second scroll.
    private bool _isAsked;

    // The slot of the pet or egg that the server was asked about
    private int _askedPos;

    /// <summary>Opens the window, empty, for an NPC.</summary>
    public static void Open2622(int npcId)
    {
        if ((s_pInstance = Made(s_pInstance, @"ui\re_pet_quest.uif", MoveBar)) is not { } window)
            return;
        window.Show("group_fx", false);
        window.Clear();
        window.ShowName(false);
        window.Text("str_finname", "");
        window.FillBag();
        window.Open();
        window.m_iNpcID = npcId;
    }

    /// <summary>The server's answer. A refusal leaves everything as it is.</summary>
    public static void Recv25(bool ok, uint item, string? name)
    {
        // Unlocks Confirm before any of the early returns below, whatever the answer is.
        s_pInstance?._isAsked = false;
        if (s_pInstance is not { m_pParent: not null, m_bVisible: true } window)
            return;
        if (!ok)
        {
            if (s_pFocusedEdit == null) // he may have begun to chat meanwhile
                window.GoOnNaming();
            return;
        }
        // Asked about slot 4 and now holding slot 7, the window keeps its cells and shows no
        // result. With the cell empty (-1) the result is still shown.
        if (window.m_iPetPos >= 0 && window.m_iPetPos != window._askedPos)
            return; // the player is at the next one already, and may be typing its name
        // Has to come before the new result is set, since it drops m_pResult too.
        window.Clear();
        window.ShowName(false);
        window.Text("str_finname", name);
        window.m_pResult = window.Find("area_result").ShowItem(item);
    }

    public static bool IsEgg(__IconItemSkill? item) => item?.pItemBasic?.byClass == KIND_EGG || item?.GetItemID() == CUIPetQuest25.EGG;

    public static bool IsPet(__IconItemSkill? item) => CUIPetQuest25.IsPetItem(item);

    /// <summary>Takes everything out of the window's cells.</summary>
    public void Clear()
    {
        _isAsked = false;
        TakeOutPet();
        DropIcon(ref m_pResult);
        for (var cell = 0; cell < Materials; cell++)
            TakeOut(cell);
    }

    public void ShowName(bool show)
    {
        Show("str_label", show);
        Show("edit_name", show);
        if (Find<CQ7UIEdit>("edit_name") is not { } edit)
            return;
        if (!show)
        {
            edit.KillFocus();
            return;
        }
        // The same limit that Hatch checks again after trimming.
        edit.SetMaxString(LongestName);
        edit.SetString("");
        edit.SetFocus();
    }

    /// <summary>Shows an item of the bag in a cell of the window.</summary>
    public __IconItemSkill? Put(int bagSlot, string area)
    {
        // Null for an empty or out-of-range slot, and when the cell shows nothing.
        if (m_pBag.ElementAtOrDefault(bagSlot) is not { } item || Find(area).ShowItem(item.GetItemID()) is not { } shown)
            return null;
        // ShowItem gets only the item's ID, so this reference has to be carried over separately.
        shown.pUnique25 = item.pUnique25;
        return shown;
    }

    public override void Close()
    {
        Clear();
        base.Close();
    }

    public override __IconItemSkill? OfflineTooltipItem(CQ7UIIcon icon) => BagIndexOf(icon) is >= 0 and var slot ? m_pBag[slot]
        : icon == m_pPet?.pUIIcon ? m_pPet
        : icon == m_pResult?.pUIIcon ? m_pResult
        : m_pMat.IndexOfIcon(icon) is >= 0 and var cell ? m_pMat[cell] : null;

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (id == "btn_ok")
            Confirm();
        else if (id == "btn_cancel")
            Close();
        else
            return base.OnButton(id, sender);
        return true;
    }

    public override bool OnEditReturn(CQ7UIEdit edit)
    {
        Confirm();
        return true;
    }

    /// <summary>
    /// A bag icon goes into a cell, and an icon in a cell goes out. The result's icon matches
    /// neither and is left unhandled.
    /// </summary>
    public override bool OnIconDown(CQ7UIBase icon)
    {
        if (BagIndexOf(icon) is >= 0 and var slot)
            Take(slot);
        else if (icon == m_pPet?.pUIIcon)
        {
            TakeOutPet();
            ShowName(false);
        }
        else if (m_pMat.IndexOfIcon(icon) is >= 0 and var cell)
            TakeOut(cell);
        else
            return false;
        GoOnNaming();
        return true;
    }

    protected override bool IsPlaced(CQ7UIBase icon) => icon == m_pPet?.pUIIcon || m_pMat.IndexOfIcon(icon) >= 0;

    /// <summary>
    /// Take relies on this to keep one bag slot from filling two cells.
    /// </summary>
    protected override bool IsPicked(int slot) => slot == m_iPetPos || m_iMatPos.Contains(slot);

    protected override void TakeBack(int slot)
    {
        if (slot == m_iPetPos)
        {
            TakeOutPet();
            ShowName(false);
        }
        else if (Array.IndexOf(m_iMatPos, slot) is >= 0 and var cell)
        {
            TakeOut(cell);
        }
    }

    // A click beside the name ends the typing, and its next letters would be commands.
    private void GoOnNaming()
    {
        if (IsEgg(m_pPet))
            Find<CQ7UIEdit>("edit_name")?.SetFocus();
    }

    private void Take(int slot)
    {
        if (m_pBag[slot] is not { pItemBasic: not null } item || IsPicked(slot))
            return;
        if (IsEgg(item) || IsPet(item))
        {
            // There is one upper cell, so the former pet or egg leaves it first.
            TakeOutPet();
            (m_pPet, m_iPetPos) = (Put(slot, "area_upgrade"), slot);
            // For an egg this also empties the name field and puts the cursor there; for a pet it
            // hides the field.
            ShowName(IsEgg(item));
            Text("str_finname", "");
        }
        else
        {
            // The first empty cell, or the first cell when all are full: slots [5, 8, -1] give 2,
            // while [5, 8, 9] give -1, which becomes 0 and replaces slot 5.
            var cell = Math.Max(0, Array.IndexOf(m_iMatPos, -1));
            TakeOut(cell);
            (m_pMat[cell], m_iMatPos[cell]) = (Put(slot, $"area_item{cell}"), slot);
        }
        // The result of the last request goes as soon as something new is laid in.
        DropIcon(ref m_pResult);
    }

    private void TakeOutPet()
    {
        DropIcon(ref m_pPet);
        m_iPetPos = -1;
    }

    private void TakeOut(int cell)
    {
        DropIcon(ref m_pMat[cell]);
        m_iMatPos[cell] = -1;
    }

    private void Confirm()
    {
        if (_isAsked)
            return;
        // Kept for Recv25, as the player may have changed the cell by the time the answer comes.
        _askedPos = m_iPetPos;
        // In the last branch _isAsked takes the result of Host before the callback runs, so an
        // answer arriving within that call can still clear it. Only the first material cell is
        // sent; the other two are not looked at here.
        if (m_pPet is not { } pet)
            SystemMsg(Q7Lang.Ui("Put the familiar or Ibbet's Egg in the upper cell."));
        else if (IsEgg(pet))
            Hatch(pet.GetItemID(), (Find<CQ7UIEdit>("edit_name")?.GetString() ?? "").Trim());
        else if (m_pMat[0] is not { } scroll)
            SystemMsg(Q7Lang.Ui("Put the transformation scroll in the first material cell."));
        else if (_isAsked = COffline2622Pet.Host(HostTransform, "transform"))
            HostTransform!(m_iNpcID, m_iPetPos, pet.GetItemID(), m_iMatPos[0], scroll.GetItemID());
    }

    private void Hatch(uint egg, string name)
    {
        // The name arrives trimmed, so one made only of spaces has length 0 and is refused, and
        // the typing goes on.
        if (name.Length is 0 or > LongestName)
        {
            SystemMsg(Q7Lang.Ui("The name must be 1-15 characters."));
            GoOnNaming();
        }
        else if (_isAsked = COffline2622Pet.Host(HostHatch, "hatch"))
            HostHatch!(m_iNpcID, m_iPetPos, egg, name);
    }

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter()
    {
        // With the instance null, the next Open2622 makes a new window.
        s_pInstance?.Release();
        s_pInstance = null;
    }

    [Reset(Lifetime.Client)]
    private static void ResetHooks()
    {
        HostHatch = null;
        HostTransform = null;
    }
}
