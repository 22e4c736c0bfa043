/*
 * Collects an eight-digit code from buttons or keys and gives it to whoever asked. Ask and AskNew
 * both go through Begin, and Ok checks the entry and ends in HandOver. An existing code goes
 * straight to the callback; a new one is typed twice and sent to the server, while the callback
 * waits in static fields for RecvSetCode. There is one shared keypad, so a new request replaces
 * the callback of the one before.
 */
using static Velquor.Core.DInput;

namespace Velquor.Core;

/// <summary>The keypad on which the player types the account's seal code, or chooses one.</summary>
public sealed class COffline2622SealKey : COffline2622Window, IKeypad
{
    public const int KEY_LEN = 8;

    /// <summary>The texts for an account without a code, and for a code that is not the right one.</summary>
    public const uint TextNoCode = 14101, TextWrongCode = 14102;

    public const uint TextNote = 14100;

    private const uint TextNotSet = 14103;
    private const int SetCode = 32, NoteBelow = 200, MoveBar = 40;

    public static COffline2622SealKey? s_pInstance;

    // A new code, and who waits for it, until the server has taken it.
    private static Action<string>? s_OnSetDone;
    /// <summary>
    /// Static, because HandOver closes the keypad, and so clears its instance fields, before the
    /// answer arrives.
    /// </summary>
    private static string? s_szPending;

    private string m_szKey = "";
    /// <summary>
    /// Null while the first entry of a new code is typed, then that entry, for comparison with the
    /// second.
    /// </summary>
    private string? m_szFirst;
    private bool m_bSet;
    private Action<string>? m_OnKey;

    public static COffline2622SealKey? Get() => s_pInstance = Made(s_pInstance, @"ui\re_secret_number.uif", MoveBar);

    /// <summary>Asks for the account's code. Nobody is called when the player closes the keypad.</summary>
    public static void Ask(Action<string>? onKey) =>
        Get()?.Begin(onKey, isNew: false, Q7Lang.Ui("Enter the secret key (8 digits)."), Note);

    /// <summary>Has the player choose a code, which is handed over once the server has taken it.</summary>
    public static void AskNew(Action<string>? onKey) =>
        Get()?.Begin(onKey, isNew: true, Q7Lang.Ui("Choose a secret key (8 digits)."), $"{COffline2622Merchant.Txt(TextNoCode)}. {Note}");

    public static void RecvSetCode(byte bResult)
    {
        // Both are taken out before the callback runs, so a repeated answer calls nobody and a new
        // request made by the callback is not wiped.
        var (done, code) = (s_OnSetDone, s_szPending);
        (s_OnSetDone, s_szPending) = (null, null);
        // Only 1 means success. On any other result the waiting callback is dropped, and the
        // player has to start again.
        if (bResult != 1)
        {
            SystemMsg(COffline2622Merchant.Txt(TextNotSet));
            return;
        }
        SystemMsg(Q7Lang.Ui("The secret key is set."));
        if (code != null)
            done?.Invoke(code);
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        FixShortStrings(this);
        // Several texts can share this id, so position decides. With tops 150, 230 and 260 below
        // the window's top, the first is left alone, the second becomes the note and the third is
        // hidden.
        var notes = m_Children.OfType<CQ7UIString>().Where(text => text.HasId("str_notice") && text.m_rcRegion.top - m_rcRegion.top > NoteBelow)
            .OrderBy(text => text.m_rcRegion.top).ToList();
        foreach (var other in notes.Skip(1))
            other.SetVisible(false);
        if (notes is [var note, ..])
        {
            // The new id lets Begin address this text alone.
            note.m_szID = "str_seal_note";
            note.SetString(Note);
        }
        return true;
    }

    public void Update() => Text("str_id", new string('*', m_szKey.Length));

    public void Ok()
    {
        // The order of the tests matters. In choosing a code, a first 12345678 is stored and asked
        // for again; a second 12345679 then differs, which forgets both and starts over. An entry
        // that is too short keeps its digits.
        if (m_szKey.Length != KEY_LEN)
            Text("text_message", Q7Lang.Ui("The secret key has 8 digits."));
        else if (m_bSet && m_szFirst == null)
            StartEntry(first: m_szKey, Q7Lang.Ui("Enter the same key again."));
        else if (m_bSet && m_szFirst != m_szKey)
            StartEntry(first: null, COffline2622Merchant.Txt(TextWrongCode));
        else
            HandOver();
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        switch (id)
        {
            // The buttons are numbered from the key for 1: btn_00 types 1, btn_08 types 9 and
            // btn_09 types 0.
            case ['b', 't', 'n', '_', '0', >= '0' and <= '9' and var last]:
                Append((last - '0' + 1) % 10);
                return true;
            case "btn_del":
                Delete();
                return true;
            case "btn_ok":
                Ok();
                return true;
            default:
                return base.OnButton(id, sender);
        }
    }

    public override bool OnKeyPress(int key)
    {
        // A hidden keypad must not swallow digits or Return, so the base class gets them.
        if (!m_bVisible)
            return base.OnKeyPress(key);
        if (DigitOf(key) is { } digit)
            Append(digit);
        else if (key == DIK_BACK)
            Delete();
        else if (key is DIK_RETURN or DIK_NUMPADENTER)
            Ok();
        else
            return base.OnKeyPress(key);
        return true;
    }

    /// <summary>The digits do not outlive the keypad.</summary>
    public override void Close()
    {
        m_szKey = "";
        m_szFirst = null;
        m_OnKey = null;
        base.Close();
    }

    private static string Note => COffline2622Merchant.Txt(TextNote).Trim();

    private void Begin(Action<string>? onKey, bool isNew, string message, string note)
    {
        (m_OnKey, m_bSet) = (onKey, isNew);
        Text("str_seal_note", note);
        // Clears digits left from an earlier request if the keypad was still open.
        StartEntry(first: null, message);
        Open();
    }

    private void StartEntry(string? first, string message)
    {
        (m_szFirst, m_szKey) = (first, "");
        Text("text_message", message);
        Update();
    }

    private void Append(int digit)
    {
        // Digits after the eighth are ignored.
        if (m_szKey.Length < KEY_LEN)
            m_szKey += (char)('0' + digit);
        Update();
    }

    private void Delete()
    {
        if (m_szKey.Length > 0)
            m_szKey = m_szKey[..^1];
        Update();
    }

    private void HandOver()
    {
        // Copied first, since Close clears both the digits and the callback.
        var (code, onKey) = (m_szKey, m_OnKey);
        // Closing comes before the callback, which may open the keypad again; closing afterwards
        // would end that new request.
        Close();
        if (!m_bSet)
        {
            onKey?.Invoke(code);
            return;
        }
        // Without a channel no answer will come, and the code would stay in memory.
        (s_OnSetDone, s_szPending) = COffline2622Seal.HostRaw != null ? (onKey, code) : (null, null);
        // The waiting fields are filled before this call, so that an answer finds them however
        // soon it comes.
        COffline2622Seal.Raw(new COffline2622Seal.Buf().B(COffline2622CharSeal.OP_CHARACTER_SEAL25).B(SetCode).S(code));
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics()
    {
        // The waiting callback goes with the window, so a late answer cannot resume a request of
        // the previous character.
        WindowSetUp.Drop(ref s_pInstance);
        s_OnSetDone = null;
        s_szPending = null;
    }
}
