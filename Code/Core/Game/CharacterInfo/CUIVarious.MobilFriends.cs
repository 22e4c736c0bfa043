namespace Velquor.Core;

// The friends' tab of the design for small screens.
public sealed partial class CUIVarious
{
    // Rows of the layout, and those that show at most. In English: "number" and "widest number".
    private const int MOBIL_ARKADAS25 = 3, MOBIL_ARKADAS_EN25 = 7;

    // From one row to the next. In English: "step".
    private const float ARKADAS_ADIM25 = 97;

    private const string FriendRow = "arkadas_satir_";
    private const uint PresentColor = 0xFF5FCF6A, AbsentColor = 0xFF8A8A8A, FadedColor = 0xFF595959;

    // The names, in the order of the rows.
    private readonly List<string> m_MobilArkadasAd25 = [];

    // Copied rows. In English: "added friends".
    private readonly List<CQ7UIBase> m_ArkadasEk25 = [];

    // The pictures of the layout for who is there and who is not. In English: "green dot" and "grey dot".
    private object? m_spNoktaYesil25, m_spNoktaGri25;

    // In English: "friends".
    private IEnumerable<KeyValuePair<string, __FriendsInfo>> MobilArkadaslar25() => m_pPageFriends.m_MapFriends;

    // In English: "write the friends".
    private void MobilArkadasYaz25()
    {
        var shown = Signature();
        foreach (var (name, friend) in MobilArkadaslar25())
            shown.Add((name, friend.bRaViri, friend.bIsParty));
        if (!IsNews(shown))
            return;

        // Who is there comes first.
        __FriendsInfo[] friends = [.. MobilArkadaslar25().Select(static friend => friend.Value).OrderByDescending(static friend => friend.bRaViri)];
        m_MobilArkadasAd25.Clear();
        m_MobilArkadasAd25.AddRange(friends.Select(static friend => friend.szName));
        MobilArkadasDuzen25();
        for (var r = 0; r < MOBIL_ARKADAS_EN25; r++)
        {
            var row = ArkadasSatir25(r, r < friends.Length);
            Goster25(row, r < friends.Length);
            if (row == null || r >= friends.Length)
                continue;
            WriteFriend(row, Math.Min(r, MOBIL_ARKADAS25 - 1), friends[r]);
            var name = friends[r].szName;
            UiNative25.Rows?.BindTap(row, () => SelectFriend(name));
        }
        MarkSelectedFriend();
    }

    private void SelectFriend(string name)
    {
        m_pPageFriends.Select25(name);
        MarkSelectedFriend();
    }

    private void MarkSelectedFriend()
    {
        for (var r = 0; r < MOBIL_ARKADAS_EN25; r++)
            CMobilSecim25.Cerceve(ArkadasSatir25(r, false), m_MobilArkadasAd25.ElementAtOrDefault(r) is { } name && name == m_pPageFriends.Selected25);
    }

    private void WriteFriend(CQ7UIBase row, int ids, __FriendsInfo friend)
    {
        CMobilVeri25.DizgiYaz(row, $"txt_arkadas_ad_{ids}", friend.szName);
        CMobilVeri25.DizgiYaz(row, $"txt_arkadas_bilgi_{ids}", !friend.bRaViri ? Q7Lang.L("Offline", "Çevrimdışı")
            : friend.bIsParty ? Q7Lang.L("In a party", "Partide")
            : Q7Lang.L("Online", "Çevrimiçi"));
        if (COfflineUI.Find<CQ7UIImage>(row, $"img_arkadas_durum_{ids}") is not { } dot)
            return;
        dot.SetColor(friend.bRaViri ? PresentColor : AbsentColor);
        ShowDot(dot, friend.bRaViri);
    }

    // The layout's first row has the picture of a friend who is there, its last that of one who is not.
    private void ShowDot(CQ7UIImage dot, bool isThere)
    {
        if (UiNative25.Nodes is not { } nodes || CMobilVeri25.Yerli(dot) is not { } shown)
            return;
        if (m_spNoktaYesil25 == null)
        {
            m_spNoktaYesil25 = nodes.PictureOf(Dot(0) ?? shown);
            m_spNoktaGri25 = Dot(MOBIL_ARKADAS25 - 1) is { } other ? nodes.PictureOf(other) : null;
        }
        var picture = isThere || m_spNoktaGri25 == null ? m_spNoktaYesil25 : m_spNoktaGri25;
        if (picture != null)
            nodes.ShowPicture(shown, picture, isThere || m_spNoktaGri25 != null ? uint.MaxValue : FadedColor);

        object? Dot(int row) => CMobilVeri25.Yerli(COfflineUI.Find(this, $"img_arkadas_durum_{row}"));
    }

    // In English: "friend's row".
    private CQ7UIBase? ArkadasSatir25(int i, bool gerek) => EkSatir25(FriendRow, MOBIL_ARKADAS25, m_ArkadasEk25, ARKADAS_ADIM25, i, gerek);

    // In English: "number of the friend's row".
    private int ArkadasSatirSira25() => SatirSira25(FriendRow, MOBIL_ARKADAS25, m_ArkadasEk25);

    // Adds the player who is the target, or one whose name is typed.
    private void AddFriend()
    {
        if (TargetName() is { } target)
        {
            m_pPageFriends.MsgSend_Add25(target);
            return;
        }
        COffline2622Prompt.Ask(Q7Lang.L("Add friend", "Arkadaş Ekle"), Q7Lang.L("Character name:", "Karakter adı:"), "",
            name => m_pPageFriends.MsgSend_Add25(name.Trim()));
    }

    private void RemoveFriend() => COffline2622Prompt.Ask(Q7Lang.L("Remove friend", "Sil"), Q7Lang.L("Character name:", "Karakter adı:"), m_pPageFriends.Selected25,
        name => m_pPageFriends.MsgSend_Remove25(name.Trim()), isProposal: true);

    // The selected friend, else the first who is there and free.
    private void InviteFriend()
    {
        var name = m_pPageFriends.Selected25;
        if (name.Length == 0)
            name = MobilArkadaslar25().FirstOrDefault(static friend => friend.Value is { bRaViri: true, bIsParty: false }).Key ?? "";
        if (name.Length > 0 && CGameProcedure.s_pProcMain != null)
            PartyMessages.Invite(name);
    }

    private static string? TargetName() => CGameBase.s_pPlayer is { m_iIDTarget: >= 0 } me ? CGameBase.s_pOPMgr?.UPCGetByID(me.m_iIDTarget, false)?.IDString() : null;
}
