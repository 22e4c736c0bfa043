using System.Globalization;

namespace Velquor.Core;

/// <summary>What the player has sold and may still buy back. The server keeps the list, and opens the window by sending it.</summary>
public sealed class COffline2622Rebuy : COffline2622Window
{
    public const int ROWS = 10;

    private const byte Family = 5;
    private const byte List = 1, Buy = 2, Leave = 3, Refresh = 4;
    private const byte Bought = 1;
    private const int RowBytes = 13;

    /// <summary>Sends the body of a request.</summary>
    public static Action<byte[]>? HostTrade;

    public static COffline2622Rebuy? s_pInstance;

    private readonly List<Row> m_Rows = [];

    // What was asked for, until the answer comes. Whoever buys several things back may be faster than the lists, which still have it.
    private readonly Queue<Row> _onTheirWay = [];
    private readonly CQ7UIBase?[] _groups = new CQ7UIBase?[ROWS];
    private CQ7UIScrollBar? m_pScroll;
    private CQ7UIBase? m_pMsg;
    private Row? m_pAsk;
    private int m_iTop;

    /// <summary>The window, built when it is first needed; null without its layout.</summary>
    public static COffline2622Rebuy? Get()
    {
        if (s_pInstance is { m_pParent: not null })
            return s_pInstance;
        var window = new COffline2622Rebuy();
        if (!window.Create(@"ui\re_rebuy.uif", window.m_iMoveBar))
            return null;
        for (var i = 0; i < ROWS; i++)
            window._groups[i] = window.Find(string.Create(CultureInfo.InvariantCulture, $"group{i + 1:00}"));
        window.m_pScroll = window.Find<CQ7UIScrollBar>("scrollbar");
        window.m_pMsg = window.Find("group_message");
        window.DropQuestion();
        return s_pInstance = window;
    }

    public static void Send(byte[] body)
    {
        if (HostTrade != null)
            HostTrade(body);
        else
            SystemMsg(Q7Lang.Ui("Not connected."));
    }

    /// <summary>Takes an answer, from behind the byte of its family.</summary>
    public static void Recv(byte[]? data)
    {
        var answer = new COffline2622Seal.Rd(data);
        var kind = answer.B();
        if (kind is List or Refresh)
            Get()?.TakeList(answer, opens: kind == List);
        else if (kind == Buy)
            TakeResult(answer);
    }

    public void Fill()
    {
        var lastTop = Math.Max(0, m_Rows.Count - ROWS);
        m_iTop = Math.Min(m_iTop, lastTop);
        m_pScroll?.SetRange(0, lastTop);
        m_pScroll?.SetCurrentPos(m_iTop);
        for (var i = 0; i < ROWS; i++)
        {
            var (group, row) = (_groups[i], m_Rows.ElementAtOrDefault(m_iTop + i));
            group?.SetVisible(row != null);
            if (row == null)
                continue;
            Text(group, "text_name", ItemName(row.Item));
            Text(group, "text_price", Num(row.Price));
            Text(group, "text_time", DateTimeOffset.FromUnixTimeSeconds(row.DeleteTime).ToLocalTime().ToString("dd.MM HH:mm", CultureInfo.InvariantCulture));
        }
    }

    /// <summary>Shows three lines over the list: as a question, or only to be read.</summary>
    public void Message(string first, string second, string third, bool asks)
    {
        Text(m_pMsg, "text_message1", first);
        Text(m_pMsg, "text_message2", second);
        Text(m_pMsg, "text_message3", third);
        Show(m_pMsg, "btn_ok", asks);
        Show(m_pMsg, "btn_cancel", asks);
        Show(m_pMsg, "btn_non_action", !asks);
        m_pMsg?.SetVisible(true);
    }

    public override void Close()
    {
        Send([Family, Leave]);
        DropQuestion();
        base.Close();
    }

    /// <summary>Return and Escape answer the question while there is one.</summary>
    public override bool OnKeyPress(int key)
    {
        if (m_pMsg is not { m_bVisible: true } || key is not (DInput.DIK_RETURN or DInput.DIK_NUMPADENTER or DInput.DIK_ESCAPE))
            return base.OnKeyPress(key);
        Answer(key != DInput.DIK_ESCAPE);
        return true;
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != Q7UIDef.UIMSG_BUTTON_CLICK)
            return base.ReceiveMessage(sender, message);
        if (m_pMsg != null && sender.IsBelow25(m_pMsg))
            Answer(sender.HasId("btn_ok"));
        else if (sender.HasId("btn_rebuy"))
            Ask(Array.FindIndex(_groups, group => group != null && sender.IsBelow25(group)));
        else
            return base.ReceiveMessage(sender, message);
        return true;
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (!sender.HasId("btn_refresh"))
            return base.OnButton(id, sender);
        Send([Family, Refresh]);
        return true;
    }

    public override bool OnScroll(CQ7UIScrollBar bar)
    {
        if (bar != m_pScroll)
            return false;
        m_iTop = Math.Max(0, bar.GetCurrentPos());
        Fill();
        return true;
    }

    private static void TakeResult(COffline2622Seal.Rd answer)
    {
        s_pInstance?._onTheirWay.TryDequeue(out _);
        if (answer.B() == Bought)
        {
            answer.W();
            SystemMsg(Q7Lang.Ui("Bought back: ") + ItemName(answer.D()));
            CGameProcedure.s_pProcMain?.m_pUIInventory.Settle(); // what came does not tell whether it is bound
        }
        else if (s_pInstance is { m_bVisible: true } window)
        {
            window.m_pAsk = null; // a Return that closes this buys nothing
            window.Message(Q7Lang.Ui("The item cannot be bought back."), Q7Lang.Ui("Check your Crell, weight"), Q7Lang.Ui("and a free cell of the bag."), false);
            Send([Family, Refresh]);
        }
        else
        {
            SystemMsg(Q7Lang.Ui("The item cannot be bought back (Crell, weight or a free cell)."));
        }
    }

    // A refresh also follows a purchase, after which the player may have closed the window.
    private void TakeList(COffline2622Seal.Rd answer, bool opens)
    {
        answer.B();
        m_Rows.Clear();
        for (int count = answer.W(); m_Rows.Count < count && answer.Left >= RowBytes;)
            m_Rows.Add(new Row(answer.D(), answer.D(), answer.D(), answer.B()));
        if (opens)
        {
            _onTheirWay.Clear();
            m_iTop = 0;
        }
        m_Rows.RemoveAll(_onTheirWay.Contains);
        Fill();
        if (m_pAsk is { } asked && !m_Rows.Contains(asked))
            DropQuestion();
        if (opens && !m_bVisible)
            Open();
    }

    private void Ask(int place)
    {
        if (place < 0 || m_Rows.ElementAtOrDefault(m_iTop + place) is not { } row)
            return;
        m_pAsk = row;
        Message(ItemName(row.Item), Num(row.Price) + " Crell", Q7Lang.Ui("Would you like to buy it back?"), true);
    }

    private void Answer(bool buys)
    {
        if (buys && m_pAsk is { } row)
        {
            Send(new PacketWriter().U8(Family).U8(Buy).U8(row.Index).U32(row.Item).U16(0).ToArray());
            _onTheirWay.Enqueue(row);
            m_Rows.Remove(row);
            Fill();
        }
        DropQuestion();
    }

    private void DropQuestion()
    {
        m_pAsk = null;
        m_pMsg?.SetVisible(false);
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics()
    {
        s_pInstance?.Dispose();
        (s_pInstance, HostTrade) = (null, null);
    }

    /// <param name="Item">The item number.</param>
    /// <param name="Price">In Crell.</param>
    /// <param name="DeleteTime">When the server forgets it, in seconds since 1970.</param>
    /// <param name="Index">The server's number of the row.</param>
    public sealed record Row(uint Item, uint Price, uint DeleteTime, byte Index);
}
