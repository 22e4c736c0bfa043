using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Asks for the title, the seats and perhaps the password of a new room.</summary>
public sealed class COffline2622ChatRoomCreate : COffline2622ChatRoomDialog
{
    private const int UsualSeats = 4, Kinds = 2;

    private static readonly int[] SEATS = [2, 4, 6, 8, 10, 20];

    private bool m_bPublic = true;

    // The place in SEATS.
    private int m_iSeats = UsualSeats;
    private CQ7UIEdit? m_pTitle, m_pPassword;

    protected override string OkButton => "btn_ok";

    public void Show()
    {
        (m_pTitle, m_pPassword) = (Emptied("edit_title", LongestTitle), Emptied("edit_password", LongestPassword));
        (m_bPublic, m_iSeats) = (true, UsualSeats);
        ShowAll(false, "base_option", "base_persons", "btn_change");
        Show("btn_ok", true);
        Refresh();
        Open();
        m_pTitle?.SetFocus();
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (id is not ("btn_option" or "btn_persons"))
            return base.OnButton(id, sender);
        sender.Toggles(Find(id == "btn_option" ? "base_option" : "base_persons"));
        return true;
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (IsPress(flags) && Choose("base_option", "str_option_", Kinds, current) is { } kind)
            m_bPublic = kind == 0;
        else if (IsPress(flags) && Choose("base_persons", "str_persons_", SEATS.Length, current) is { } seats)
            m_iSeats = seats;
        else
            return base.MouseProc(flags, current, previous);
        Refresh();
        return UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION;
    }

    protected override void Confirm()
    {
        var (title, password) = (Typed(m_pTitle), m_bPublic ? "" : Typed(m_pPassword));
        if (title.Length == 0)
        {
            COffline2622ChatRoom.Tell("Enter the room name.", "Oda adını yaz.");
        }
        else if (!m_bPublic && password.Length == 0)
        {
            COffline2622ChatRoom.Tell("A private room needs a password.", "Özel oda şifre ister.");
        }
        else
        {
            Close();
            COffline2622ChatRoom.SendCreate(title, password, SEATS[m_iSeats]);
        }
    }

    private static string Kind(bool isPublic) => isPublic ? Q7Lang.L("Public", "Açık") : Q7Lang.L("Private", "Özel");

    // The row of an open drop-down at a point, which closes it.
    private int? Choose(string dropDown, string rowPrefix, int rows, _POINT point)
    {
        if (Find(dropDown) is not { m_bVisible: true } choices)
            return null;
        for (var row = 0; row < rows; row++)
        {
            if (Str(rowPrefix + row)?.IsIn(point.x, point.y) != true)
                continue;
            choices.SetVisible(false);
            return row;
        }
        return null;
    }

    private void Refresh()
    {
        Text("str_option_output", Kind(m_bPublic));
        Text("str_option_0", Kind(isPublic: true));
        Text("str_option_1", Kind(isPublic: false));
        Str("str_persons_output")?.SetStringAsInt(SEATS[m_iSeats]);
        for (var i = 0; i < SEATS.Length; i++)
            Str($"str_persons_{i}")?.SetStringAsInt(SEATS[i]);

        // A public room would not use a password that was typed.
        Show("base_password", !m_bPublic);
    }
}
