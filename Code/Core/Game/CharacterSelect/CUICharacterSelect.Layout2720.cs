/*
 * Finds the controls of the newer layout, places them, and handles its start and create buttons.
 * Offline2720Bind runs from Load and sets m_bOffline2720Layout only when the file has
 * Group_SelectWindow; the rest of the class goes by that flag. FollowScreen computes the positions
 * from the present screen size and group sizes, so it runs after the binding and again when the
 * viewport changes. Creation works through the procedure's m_pChrs, where null is a free slot.
 */
using System.Globalization;
using static Velquor.Core.CGameProcedure;

namespace Velquor.Core;

// The newer layout: a group at the right with the character and what can be done, and the arrows below.
public sealed partial class CUICharacterSelect
{
    private const float LargestScale = 2.3f;
    private const int FingerMargin = 20;

    public bool m_bOffline2720Layout;
    public CQ7UIButton? m_pBtnStart2720, m_pBtnCreate2720;
    public CQ7UIString? m_pStrId2720, m_pStrLev2720, m_pStrJob2720;

    private CQ7UIBase? _selectGroup, _otherGroup;

    /// <summary>Describes a slot in the three labels; null for none.</summary>
    public void Offline2720ShowInfo(__CharacterSelectInfo? info)
    {
        // This method and DisplayChrInfo hand over to each other on opposite values of the flag,
        // so the call cannot go round in circles.
        if (!m_bOffline2720Layout)
        {
            if (info != null)
                DisplayChrInfo(info);
            return;
        }
        // An empty record is treated like null: name and level get no text, and the job label
        // tells that the slot is empty.
        var character = info is { IsEmpty: false } ? info : null;
        m_pStrId2720?.SetString(character?.szID);
        m_pStrLev2720?.SetString(character?.iLevel.ToString(CultureInfo.InvariantCulture));
        COfflineUI.Find(_selectGroup, "text_level")?.SetVisible(character != null); // the caption of the level, where a layout has one
        m_pStrJob2720?.SetString(character != null ? COffline2622CharDelete.ClassText(character.eClass) : Q7Lang.L("Empty slot", "Boş yuva"));
    }

    /// <summary>Puts the groups at the edges of the screen as it is now.</summary>
    public void FollowScreen()
    {
        // Null in the older layout, whose buttons are placed once by BindOlder.
        if (_selectGroup == null)
            return;
        var (width, height) = (ScreenWidth, ScreenHeight);
        var margin = COfflineUI.Mobil25 ? FingerMargin : 0;
        GetChildByID("logo")?.SetPos(0, 0);
        if (GetChildByID("Group_Bottom_Img") is { } bottom)
        {
            // Both halves meet at width / 2, also for an odd width: 1921 gives 0 to 960 and 960 to
            // 1921.
            LayAtBottom(bottom.GetChildByID("img_left"), 0, width / 2);
            LayAtBottom(bottom.GetChildByID("img_right"), width / 2, width);
            LayAtBottom(bottom, 0, width);
        }
        // On a screen 1920 wide, a group of 300 with a margin of 20 starts at 1600. Without the
        // mobile layout, the arrows below start at nine tenths of the height, 972 of 1080.
        _selectGroup.SetPos(width - _selectGroup.GetWidth() - margin, height / 2 - _selectGroup.GetHeight() / 2);
        _otherGroup?.SetPos(width / 2 - _otherGroup.GetWidth() / 2,
            COfflineUI.Mobil25 ? height - _otherGroup.GetHeight() - margin : (int)(height * 0.9));

        void LayAtBottom(CQ7UIBase? control, int left, int right) => control?.SetRegion(new _RECT(left, height - control.GetHeight(), right, height));
    }

    private void Offline2720Bind()
    {
        const int bottomMargin = 10;
        // Without this group the flag stays false, and Load binds the older controls instead.
        if ((_selectGroup = GetChildByID("Group_SelectWindow")) is not { } group)
            return;
        m_bOffline2720Layout = true;
        m_pBtnStart2720 = group.GetChildByID<CQ7UIButton>("btn_start");
        m_pBtnCreate2720 = group.GetChildByID<CQ7UIButton>("btn_create");
        m_pBtnDelete = group.GetChildByID<CQ7UIButton>("btn_delete");
        m_pBtnBack = group.GetChildByID<CQ7UIButton>("btn_back");
        m_pBtnExit = group.GetChildByID<CQ7UIButton>("btn_exit");
        m_pStrId2720 = COfflineUI.Find<CQ7UIString>(group, "str_id");
        m_pStrLev2720 = COfflineUI.Find<CQ7UIString>(group, "str_lev");
        m_pStrJob2720 = COfflineUI.Find<CQ7UIString>(group, "str_job");
        _otherGroup = GetChildByID("Group_OtherCharacter");
        m_pBtnLeft = _otherGroup?.GetChildByID<CQ7UIButton>("btn_left");
        m_pBtnRight = _otherGroup?.GetChildByID<CQ7UIButton>("btn_right");
        Offline2720ShowInfo(null);
        m_pStrJob2720?.SetString(""); // whether the slot is empty, only the server's answer tells

        SetPos((ScreenWidth - GetWidth()) / 2, ScreenHeight - GetHeight() - bottomMargin);
        SetRegion(new _RECT(0, 0, ScreenWidth, ScreenHeight));
        // Enlarged before FollowScreen, which places the groups by their width and height.
        if (COfflineUI.Mobil25)
            MobilBuyut25(group);
        FollowScreen();
    }

    // In English: "mobile: enlarge".
    private void MobilBuyut25(CQ7UIBase selectGroup)
    {
        // The group may fill the height less a margin at both ends, but grows by 2.3 at most. On a
        // height of 1080, a group of 520 gets 1040 / 520 = 2, and one of 400 would get 2.6 and is
        // held at 2.3. Math.Max keeps a height of 0 from dividing.
        var scale = Math.Min(LargestScale, (float)(ScreenHeight - 2 * FingerMargin) / Math.Max(1, selectGroup.GetHeight()));
        CUICharacterCreate.OlcekleYerinde25(selectGroup, scale);
        CUICharacterCreate.OlcekleYerinde25(_otherGroup, LargestScale);
    }

    /// <summary>
    /// False hands the click back to ReceiveMessage, which knows the buttons that both layouts
    /// share.
    /// </summary>
    private bool Offline2720Click(CQ7UIBase sender)
    {
        if (sender == m_pBtnStart2720)
            Procedure.CharacterSelectOrCreate();
        else if (sender == m_pBtnCreate2720)
            CreateInFreeSlot();
        else
            return false;
        return true;
    }

    // The selected slot when it is free, else the first one that is.
    private static void CreateInFreeSlot()
    {
        // IndexOf gives -1 when no slot is null. With slots 0 and 1 taken and 0 selected, slot 2
        // is chosen.
        var slot = Procedure.m_pChrs[s_iChrSelectIndex] == null ? s_iChrSelectIndex : Array.IndexOf(Procedure.m_pChrs, null);
        // Kept before the index changes below, so that ReadCharacters can lead the view back to
        // this slot.
        Procedure.SlotBeforeCreation = s_iChrSelectIndex;
        if (slot < 0)
        {
            MessageBoxPost(Q7Lang.L("There is no free character slot.", "Boş karakter yuvası yok."), "", Q7UIDef.MB_OK);
        }
        else if (!Procedure.Offline2622FlyToCreate(slot))
        {
            s_iChrSelectIndex = slot;
            Procedure.CharacterSelectOrCreate();
        }
    }
}
