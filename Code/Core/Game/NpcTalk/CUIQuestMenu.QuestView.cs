namespace Velquor.Core;

// Offers of a quest or an exchange, which the quest viewer shows in place of a menu.
public sealed partial class CUIQuestMenu
{
    // What the viewer shows for the last menu, whose answer it sends.
    private COffline2622QuestView.Data? _offer;

    /// <summary>Closes the viewer while it shows an offer.</summary>
    public void CloseOffer()
    {
        if (_offer != null && COffline2622QuestView.MobilVeri25 == _offer)
            COffline2622QuestView.s_pInstance!.Close();
        _offer = null;
    }

    private static string FirstText(params ReadOnlySpan<string?> texts)
    {
        foreach (var text in texts)
        {
            if (!string.IsNullOrEmpty(text))
                return text;
        }
        return "";
    }

    private bool ShowQuestView25(int npc, int quest, string talk, List<string> choices)
    {
        var guide = CGameBase.QuestGuide25(quest);
        var offer = new COffline2622QuestView.Data
        {
            Title = FirstText(guide?.szName.Trim(), CGameBase.QuestName25(quest), choices[0]),
            Text = SelfName25(talk),
            AcceptLabel = FirstText(choices[0], Q7Lang.L("Accept", "Kabul")),
            AcceptAction = _ => MsgSend_SelectMenu(0),
        };
        if (guide is { szDesc.Length: > 0 })
            offer.Text += (talk.Length > 0 ? "\n\n" : "") + guide.szDesc.Replace('|', '\n').Trim();
        offer.Needs.AddRange(QuestTexts.KillLines(quest).Select(QuestTexts.KillCell));
        return ShowOffer(npc, quest, offer);
    }

    // The server expects entry 0 here, wherever the first choice stood in its packet.
    private bool ShowExchangeView25(int npc, int quest, string talk, List<string> choices) => ShowOffer(npc, quest, new COffline2622QuestView.Data
    {
        Title = FirstText(CGameBase.QuestGuide25(quest)?.szName.Trim(), choices[0]),
        Text = SelfName25(talk),
        AcceptLabel = FirstText(choices[0], Q7Lang.L("Exchange", "Takas")),
        AcceptAction = option => MsgSend_SelectMenu25(0, Math.Max(0, option)),
    });

    private bool ShowOffer(int npc, int quest, COffline2622QuestView.Data offer)
    {
        CloseOffer(); // a click on its way to that one does not accept this
        (offer.QuestId, offer.CanAccept) = (quest, true);
        CGameProcedure.s_pProcMain?.QuestLines25(npc, quest, offer.Needs, offer.Rewards, offer.Options);
        COffline2622QuestView.Show(_offer = offer);
        if (COffline2622QuestView.s_pInstance is not { m_bVisible: true })
            return false;
        SetVisible(false);
        return true;
    }
}
