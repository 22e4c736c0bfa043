/*
 * Reads the code of a prepaid card from five edit boxes and hands it on. Open2622 makes or reuses
 * the window, empties the boxes and puts the focus in the first. Send joins and checks the text,
 * then gives it to HostSend25, which WirePrepaidCard sets to MsgSend_PpCard25, or without a hook
 * sends it directly. The window stays open meanwhile; the answer ends in Close25 or, after a
 * refusal, in Recv.
 */
using static Velquor.Core.ControlNumbers;

namespace Velquor.Core;

/// <summary>Takes the code of a prepaid card, in five boxes. No log has it.</summary>
public sealed class COffline2622PpCard : COffline2622Window
{
    /// <summary>
    /// Five boxes of four letters make 20, the length that MsgSend_PpCard25 also demands.
    /// </summary>
    private const int Boxes = 5, LettersOfBox = 4, CodeLength = Boxes * LettersOfBox, MoveBar = 40;
    private const int Applied = 1;

    public static COffline2622PpCard? s_pInstance;

    /// <summary>Sends a code to the server.</summary>
    public static Action<string>? HostSend25;

    public readonly CQ7UIEdit?[] m_pEdits = new CQ7UIEdit?[Boxes];

    public static bool IsOpen25 => s_pInstance is { m_pParent: not null, m_bVisible: true };

    public static void Open2622()
    {
        // If the window cannot be made, the field becomes null and nothing opens.
        if ((s_pInstance = Made(s_pInstance, @"ui\re_ppcardinput.uif", MoveBar)) is not { } window)
            return;
        window.EmptyBoxes();
        window.Open();
        window.m_pEdits[0]?.SetFocus();
    }

    public static void Close25()
    {
        if (IsOpen25)
            s_pInstance!.Close();
    }

    /// <summary>Tells what came of the code. After a refusal the window stays for another try.</summary>
    public static void Recv(int result)
    {
        SystemMsg(result == Applied
            ? KeyTexts.WithOwnKeys(Q7Lang.Ui("The item has been inserted. Please check the letter with pressing [L]."))
            : Q7Lang.Ui("The serial does not exist or is wrong. Please try another serial a moment later."));
        if (result == Applied)
            Close25();
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        for (var box = 0; box < Boxes; box++)
        {
            // A box that the layout lacks stays null, and the other methods pass over it.
            m_pEdits[box] = Find<CQ7UIEdit>(Numbered("edit_input", box));
            m_pEdits[box]?.SetMaxString(LettersOfBox);
            // Links each box to the next, from the first to the fifth; the last one has no
            // successor.
            if (box > 0 && m_pEdits[box - 1] is { } previous)
                previous.ContinuesIn = m_pEdits[box];
        }
        return true;
    }

    /// <summary>The code does not outlive the window.</summary>
    public override void Close()
    {
        // The focus goes first, so that no box still takes keys while it is emptied and hidden.
        foreach (var edit in m_pEdits)
            edit?.KillFocus();
        EmptyBoxes();
        base.Close();
    }

    public override bool OnKeyPress(int key)
    {
        // Tab is taken only while one of the boxes has the focus; otherwise the base window
        // decides.
        if (key != DInput.DIK_TAB || !Array.Exists(m_pEdits, static edit => edit?.HaveFocus() == true))
            return base.OnKeyPress(key);
        CQ7UIEdit.FocusNext(m_pEdits);
        return true;
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        switch (id)
        {
            case "btn_ok":
                Send();
                return true;
            case "btn_cancel":
                Close();
                return true;
            default:
                return base.OnButton(id, sender);
        }
    }

    public override bool OnEditReturn(CQ7UIEdit edit)
    {
        // Return sends from whichever box it is pressed in, even if others are still empty; Send
        // then refuses the short code.
        Send();
        return true;
    }

    public void Send()
    {
        const byte family = 9, cardCode = 64;
        var code = Q7Lang.Searchable(string.Concat(m_pEdits.Select(edit => edit?.GetString().Trim()))).ToUpperInvariant(); // a Turkish keyboard has other letters I
        // The length is checked after trimming and conversion. Four full boxes and one with three
        // letters make 19, so only the message appears and nothing is sent.
        if (code.Length != CodeLength)
            SystemMsg(Q7Lang.Ui("Please check the characters you entered."));
        else if (HostSend25 != null)
            HostSend25(code);
        else
            COffline2622Seal.Raw(new COffline2622Seal.Buf().B(family).B(cardCode).S(code));
    }

    private void EmptyBoxes()
    {
        foreach (var edit in m_pEdits)
            edit?.SetString("");
    }

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter() => WindowSetUp.Drop(ref s_pInstance);

    /// <summary>
    /// After this Send takes the direct way until WirePrepaidCard sets the hook again.
    /// </summary>
    [Reset(Lifetime.Client)]
    private static void ResetHooks() => HostSend25 = null;
}
