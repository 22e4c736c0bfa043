namespace Velquor.Tests.Practice;

/// <summary>One of the players of a <see cref="GroupShuffle"/>, with his own client and among his own statics.</summary>
internal sealed record Person(WholeClient Client, string Name, string[] Others, Random Dice, List<string> Agreed)
{
    public CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public bool IsInWorld => CGameProcedure.s_pProcActive is CGameProcMain { IsPlayed: true };

    public string Other => Pick(Others);

    /// <summary>Somebody who is there and keeps no stall, if there is one. What only such a one accepts would seldom come about otherwise.</summary>
    public string FreeOther =>
        Pick(Array.FindAll(Others, other => CGameProcMain.UPCIdByName25(other) is >= 0 and var id && !Main.m_OfflineStalls.ContainsKey(id)) is [_, ..] free ? free : Others);

    /// <summary>What the question in front asks, and the buttons that answer it; null when nothing is asked.</summary>
    public (string Text, CQ7UIBase Yes, CQ7UIBase No)? Question =>
        CGameProcedure.s_pMsgBoxMgr!.m_pMsgBoxLatestRef is { } box ? Asked(box, Client.Message!)
        : AskingWindow is { } window ? Asked(window, TextOf(window)) : null;

    private static CQ7UIBase? AskingWindow => CGameProcedure.s_pUIMgr!.m_Children.LastOrDefault(
        window => window is { m_bVisible: true } and (COffline2622PartyAccess or CUIMobilDavet25 or COffline2622Prompt));

    public T Pick<T>(params IReadOnlyList<T> choices) => choices[Dice.Next(choices.Count)];

    /// <summary>Presses one of a question's buttons. What it asks when the finger is there goes among what he has agreed to.</summary>
    public void Answer(bool yes)
    {
        if (Question is not { } question)
            return;
        CGameProcedure.s_pUIMgr!.RaiseUI(question.Yes); // he has pushed aside what lay over it
        Client.Pressing += Read;
        Client.Click(yes ? question.Yes : question.No);
        Client.Pressing -= Read;

        void Read()
        {
            if (yes)
                Agreed.Add($"{Name} agrees: {Question?.Text}");
        }
    }

    /// <summary>Has a person do something, by the name of the method.</summary>
    public static void Act(WholeClient client, string name, string[] others, Random dice, List<string> agreed, string type, string method)
    {
        var person = new Person(client, name, others, dice, agreed);
        if (person.IsInWorld)
            typeof(Person).Assembly.GetType(type)!.GetMethod(method)!.CreateDelegate<Action<Person>>()(person);
    }

    /// <summary>What the player whose statics these are is asked and could agree to.</summary>
    public static string? Asks(WholeClient client) => new Person(client, "", [], null!, []).Question is { } question && question.Yes != question.No ? question.Text : null;

    /// <summary>What somebody else asks him, which runs out by itself. Only clans wait as long as he likes, and what his own doings have raised.</summary>
    public static string? IsAskedByOthers(WholeClient client) => (CGameProcedure.s_pMsgBoxMgr!.m_pMsgBoxLatestRef is { } box
        ? box.m_eBehavior is GameDef.BEHAVIOR_CLAN_JOIN or CGameProcMain.BEHAVIOR_OFFLINE_ALLY_REQ || !CUIMessageBox.s_Unasked.Contains(box.m_eBehavior)
        : AskingWindow is COffline2622Prompt) ? null : Asks(client);

    /// <summary>Refuses what he is asked, closes all windows and, if need be, rises from the dead.</summary>
    public static void ComeToRest(WholeClient client)
    {
        const int mostWindows = 12;
        var person = new Person(client, "", [], null!, []);
        while (person.Question != null)
            person.Answer(false);
        for (var i = 0; i < mostWindows && CGameProcedure.s_pUIMgr!.GetEnableFocusTopUI(hideable: true) != null; i++)
            client.Strike(Key.Escape);
        if (client.Setup.Touch && client.Shows("btn_m_krallik"))
            client.Tap("btn_menu"); // which lies over some of the skills
        LifePeople.Rise(person);
        client.Until(() => CGameBase.s_pPlayer!.IsAlive());
    }

    private static string TextOf(CQ7UIBase window) => Q7Lang.Plain(COfflineUI.Find<CQ7UIString>(window, "text_msg")?.m_szString
        ?? COfflineUI.Find<CQ7UIString>(window, "Text_Message")?.m_szString ?? "");

    private static (string, CQ7UIBase, CQ7UIBase)? Asked(CQ7UIBase window, string text)
    {
        CQ7UIBase[] buttons = [.. ((string[])["Btn_Yes", "Btn_Ok", "Btn_No", "Btn_Cancel"]).Select(id => COfflineUI.Find(window, id)).OfType<CQ7UIBase>()
            .Where(button => button.m_bVisible)];
        return buttons.Length == 0 ? null : (text, buttons[0], buttons[^1]);
    }
}
