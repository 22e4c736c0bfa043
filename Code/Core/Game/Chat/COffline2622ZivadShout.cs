namespace Velquor.Core;

/// <summary>The message that a shout item lets a player send to everybody.</summary>
public static class COffline2622ZivadShout
{
    public const int LongestShout = 128;

    private const uint TitleText = 7691;

    /// <summary>Sends the text. Without it the shout goes by the later windows' channel.</summary>
    public static Action<string>? HostShout25;

    /// <summary>Asks for the message, and sends it.</summary>
    public static void Ask() =>
        COffline2622Prompt.Ask(COffline2622Seal.Txt(TitleText), Q7Lang.Ui("Enter the message to shout to everyone."), "", Send, longest: LongestShout);

    /// <summary>The answer on the later windows' channel.</summary>
    public static void Recv(COffline2622Seal.Rd r)
    {
        const byte Shouted = 1;
        if (r.B() != Shouted)
        {
            COffline2622Window.SystemMsg(Q7Lang.Ui("The shout could not be sent."));
            return;
        }
        var red = r.B();
        var green = r.B();
        var blue = r.B();
        r.B();
        Show(r.S(), red, green, blue);
    }

    /// <summary>Puts a player's shout on the banner and into the information window.</summary>
    internal static void Show(string text, byte red, byte green, byte blue)
    {
        const uint Opaque = 0xFF000000;
        COffline2622TopNotice.Push(text);
        CGameProcedure.s_pProcMain?.MsgOutput(text, Opaque | (uint)(red << 16 | green << 8 | blue));
    }

    private static void Send(string? typed)
    {
        const byte Channel = 9, Shout = 112;
        var text = CUIConsole.CppSubstr(typed?.Trim() ?? "", 0, LongestShout);
        if (text.Length == 0)
            return;
        if (HostShout25 != null)
            HostShout25(text);
        else
            COffline2622Seal.Raw(new COffline2622Seal.Buf().B(Channel).B(Shout).B(byte.MaxValue).B(byte.MaxValue).B(0).B(0).S(text));
    }

    [Reset(Lifetime.Client)]
    private static void ResetStatics() => HostShout25 = null;
}
