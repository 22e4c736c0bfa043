namespace Velquor.Tests.Practice;

/// <summary>The windows that the players of the <see cref="PeopleShuffle"/> open and close meanwhile.</summary>
internal static class WindowPeople
{
    private static readonly Key[] s_keys = [Key.I, Key.U, Key.K, Key.H, Key.M, Key.Escape, Key.Escape];

    // The row of buttons at a phone's lower edge, and the way back that its system has
    private static readonly string[] s_buttons = ["btn_06", "btn_05", "btn_globalmap", "btn_menu", "btn_close", ""];

    [PeopleAction(12), FightAction(8)]
    public static void OpenOrClose(Person person)
    {
        if (!person.Client.Setup.Touch)
            person.Client.Strike(person.Pick(s_keys));
        else if (person.Pick(s_buttons) is { Length: > 0 } button && person.Client.Shows(button))
            person.Client.Tap(button);
        else
            person.Client.Strike(Key.Escape);
    }

    [PeopleAction(2)]
    public static void ThinkOfLeaving(Person person) => person.Main.RequestExit();
}
