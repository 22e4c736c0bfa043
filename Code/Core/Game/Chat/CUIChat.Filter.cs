using System.Globalization;
using static Velquor.Core.GameDef;

namespace Velquor.Core;

// Which modes the player listens to. What is not heard is dropped for good.
public sealed partial class CUIChat
{
    private const string CheckPrefix = "btn_check_";
    private const int LabelSlack = 3;

    private static readonly Dictionary<string, byte> s_checkModes = new(StringComparer.OrdinalIgnoreCase)
    {
        ["btn_check_normal"] = Q7_CHAT_NORMAL,
        ["btn_check_private"] = Q7_CHAT_PRIVATE,
        ["btn_check_party_force"] = Q7_CHAT_PARTY,
        ["btn_check_shout"] = Q7_CHAT_SHOUT,
        ["btn_check_clan"] = Q7_CHAT_CLAN,
        ["btn_check_union"] = CHAT_ALLIANCE25,
        ["btn_check_crell_knights"] = CHAT_CRELL25,
    };

    // A layout may have these, but they switch nothing.
    private static readonly string[] s_idleChecks = ["btn_check_block", "btn_check_chatroom", "btn_check_shop"];

    // The modes that the player does not listen to.
    private readonly HashSet<byte> _muted = [];

    public CQ7UIBase? m_pFilter25;

    /// <summary>Whether messages of a mode are taken. Notices and a room's talk always are.</summary>
    public bool Listens(byte mode) => !_muted.Contains(Channel(mode));

    /// <summary>Whether the mode of a check is listened to; true for any other id.</summary>
    public bool Listen25(string id) => !s_checkModes.TryGetValue(id, out var mode) || Listens(mode);

    /// <summary>Whether one of the later channels is listened to; true for any other mode.</summary>
    public bool Filter25(int eCM) => eCM is not (CHAT_ALLIANCE25 or CHAT_CRELL25) || Listens((byte)eCM);

    // Each character listens to something else.
    private static string FilterKey => $"ChatMuted_{CHudPos25.Player}";

    /// <summary>Stops or starts listening to the classic mode that is chosen for sending.</summary>
    public void ChatListenEnable()
    {
        if (m_eChatMode is >= Q7_CHAT_NORMAL and <= Q7_CHAT_CLAN)
            Flip(Channel(m_eChatMode));
    }

    public void RefreshChecks25()
    {
        if (m_pFilter25 == null)
            return;
        foreach (var child in m_pFilter25.m_Children)
        {
            if (child.m_szID.StartsWith(CheckPrefix, StringComparison.OrdinalIgnoreCase))
                ShowDown(child, Listen25(child.m_szID));
        }
    }

    private static byte Channel(byte mode) => mode == Q7_CHAT_FORCE ? Q7_CHAT_PARTY : mode;

    private void Flip(byte mode)
    {
        if (!_muted.Remove(mode))
            _muted.Add(mode);
        if (!m_bMobilSunucu25) // that tab mutes the others for itself
            COption25.SetText(FilterKey, string.Join(',', _muted));
    }

    private void ReadFilter()
    {
        _muted.Clear();
        foreach (var text in COption25.GetText(FilterKey, "").Split(','))
        {
            if (byte.TryParse(text, CultureInfo.InvariantCulture, out var mode))
                _muted.Add(mode);
        }
    }

    private void BindFilter()
    {
        m_pFilter25 = Panel("base_filter");
        foreach (var check in s_idleChecks.Select(id => COfflineUI.Find(m_pFilter25, id)).OfType<CQ7UIBase>())
        {
            check.SetVisible(false);
            foreach (var label in m_pFilter25!.m_Children.OfType<CQ7UIString>())
            {
                var middle = (label.m_rcRegion.top + label.m_rcRegion.bottom) / 2;
                if (middle >= check.m_rcRegion.top - LabelSlack && middle <= check.m_rcRegion.bottom + LabelSlack)
                    label.SetVisible(false);
            }
        }
    }

    private bool ClickFilter(CQ7UIBase button)
    {
        if (s_checkModes.TryGetValue(button.m_szID, out var mode))
            Flip(mode);
        else if (button.HasId("btn_filter"))
            button.Toggles(m_pFilter25);
        else
            return false;
        RefreshChecks25();
        return true;
    }
}
