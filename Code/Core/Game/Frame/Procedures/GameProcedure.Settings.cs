using System.Buffers.Binary;
using System.Globalization;

namespace Velquor.Core;

// What the client remembers for each character: small values, each under a name.
public partial class CGameProcedure
{
    public const int SIZEOF___WndInfo = 28;
    public const int SIZEOF_CHotkeyData = 12;

    private const int LongestWindowName = 15;

    private static readonly Dictionary<string, byte[]> s_Registry = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Finds a value, by key and name, that was kept in an earlier run.</summary>
    public static Func<string, string, byte[]?>? HostRegQueryValue;

    /// <summary>Keeps a value, by key and name, for later runs.</summary>
    public static Action<string, string, byte[]>? HostRegSetValue;

    /// <summary>The key of the current account, server and character slot.</summary>
    public static string GetStrRegKeySetting() =>
        string.Create(CultureInfo.InvariantCulture, $@"Software\Tirnavel\{s_szAccount}_{s_szServer}_{s_iChrSelectIndex}");

    /// <summary>Remembers bytes.</summary>
    public static bool RegPutSetting(string name, ReadOnlySpan<byte> bytes)
    {
        var key = GetStrRegKeySetting();
        var value = bytes.ToArray();
        s_Registry[$@"{key}\{name}"] = value;
        HostRegSetValue?.Invoke(key, name, value);
        return true;
    }

    /// <summary>Remembers a number.</summary>
    public static bool RegPutSetting(string name, int value)
    {
        Span<byte> bytes = stackalloc byte[sizeof(int)];
        BinaryPrimitives.WriteInt32LittleEndian(bytes, value);
        return RegPutSetting(name, bytes);
    }

    /// <summary>Remembers a slot of the skill bar.</summary>
    public static bool RegPutSetting(string name, CHotkeyData cell)
    {
        Span<byte> bytes = stackalloc byte[SIZEOF_CHotkeyData];
        BinaryPrimitives.WriteInt32LittleEndian(bytes, cell.row);
        BinaryPrimitives.WriteInt32LittleEndian(bytes[4..], cell.column);
        BinaryPrimitives.WriteInt32LittleEndian(bytes[8..], cell.iID);
        return RegPutSetting(name, bytes);
    }

    /// <summary>Puts what was remembered at the beginning of the buffer; false, and nothing, when there is nothing or too much.</summary>
    public static bool RegGetSetting(string name, Span<byte> buffer)
    {
        var key = GetStrRegKeySetting();
        var value = HostRegQueryValue?.Invoke(key, name) ?? s_Registry.GetValueOrDefault($@"{key}\{name}");
        return value is { Length: > 0 } && value.AsSpan().TryCopyTo(buffer);
    }

    /// <summary>Gets a number; it stays as it is when there is none.</summary>
    public static bool RegGetSetting(string name, ref int value)
    {
        Span<byte> bytes = stackalloc byte[sizeof(int)];
        BinaryPrimitives.WriteInt32LittleEndian(bytes, value);
        if (!RegGetSetting(name, bytes))
            return false;
        value = BinaryPrimitives.ReadInt32LittleEndian(bytes);
        return true;
    }

    /// <summary>Gets a slot of the skill bar; it stays as it is when there is none.</summary>
    public static bool RegGetSetting(string name, CHotkeyData cell)
    {
        Span<byte> bytes = stackalloc byte[SIZEOF_CHotkeyData];
        if (!RegGetSetting(name, bytes))
            return false;
        cell.row = BinaryPrimitives.ReadInt32LittleEndian(bytes);
        cell.column = BinaryPrimitives.ReadInt32LittleEndian(bytes[4..]);
        cell.iID = BinaryPrimitives.ReadInt32LittleEndian(bytes[8..]);
        return true;
    }

    /// <summary>The stored form of a window's place.</summary>
    public static byte[] WndInfoToBytes(__WndInfo info)
    {
        var bytes = new byte[SIZEOF___WndInfo];
        var name = ClientCodePage.GetBytes(info.szName);
        name.AsSpan(0, Math.Min(name.Length, LongestWindowName)).CopyTo(bytes);
        bytes[16] = info.bVisible ? (byte)1 : (byte)0;
        BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(20), info.ptPosition.x);
        BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(24), info.ptPosition.y);
        return bytes;
    }

    /// <summary>Fills a window's place from its stored form.</summary>
    public static void WndInfoFromBytes(ReadOnlySpan<byte> bytes, __WndInfo info)
    {
        var name = bytes[..(LongestWindowName + 1)];
        var end = name.IndexOf((byte)0);
        info.szName = ClientCodePage.ToUnicodeString(Utilities.Enc.GetString(end < 0 ? name : name[..end]));
        info.bVisible = bytes[16] != 0;
        info.ptPosition = new _POINT(BinaryPrimitives.ReadInt32LittleEndian(bytes[20..]), BinaryPrimitives.ReadInt32LittleEndian(bytes[24..]));
    }

    /// <summary>Remembers where a window stands and whether it is shown.</summary>
    public static void UIPostData_Write(string? key, CQ7UIBase? window)
    {
        if (string.IsNullOrEmpty(key) || window == null)
            return;
        var info = new __WndInfo
        {
            szName = key[..Math.Min(key.Length, LongestWindowName)],
            bVisible = window.m_bVisible,
            ptPosition = window.GetPos(),
        };
        RegPutSetting(info.szName, WndInfoToBytes(info));
    }

    /// <summary>Whether a window's place is remembered.</summary>
    public static bool UIPostData_Has(string? key) =>
        !string.IsNullOrEmpty(key) && RegGetSetting(key, stackalloc byte[SIZEOF___WndInfo]);

    /// <summary>Puts a window where it was, or else at a first place, but always on the screen; and shows or hides it as it was.</summary>
    public static void UIPostData_Read(string? key, CQ7UIBase? window, int x, int y)
    {
        if (string.IsNullOrEmpty(key) || window == null)
            return;
        var info = new __WndInfo { bVisible = true, ptPosition = new _POINT(x, y) };
        Span<byte> bytes = stackalloc byte[SIZEOF___WndInfo];
        if (RegGetSetting(key, bytes))
            WndInfoFromBytes(bytes, info);

        var screen = s_CameraData.vp;
        var place = new _POINT(
            Math.Min(Math.Max(info.ptPosition.x, 0), (int)screen.Width - window.GetWidth()),
            Math.Min(Math.Max(info.ptPosition.y, 0), (int)screen.Height - window.GetHeight()));
        window.SetVisibleWithNoSound(info.bVisible);
        if (place == default)
            place = new _POINT(x, y);
        window.SetPos(place.x, place.y);
    }

    /// <summary>Remembers what the player has set by playing. Outside the game that is unknown, and what is remembered stays.</summary>
    public static void SavePlayerSettings25()
    {
        if (s_pProcMain is not { HasPlayerSettings: true } main)
            return;
        RegPutSetting("UserRun", s_pPlayer!.m_bRunning ? 1 : 0);
        RegPutSetting("CameraMode", s_pEng!.m_eViewPoint);
        UIPostData_Write("Wnd_Chat", main.m_pUIChatDlg);
        UIPostData_Write("Wnd_Hotkey", main.m_pUIHotKeyDlg);
        UIPostData_Write("Wnd_Help", main.m_pUIHelp);
        UIPostData_Write("Wnd_Party", main.m_pUIPartyOrForce);
        UIPostData_Write("Wnd_Msg", main.m_pUIMsgDlg);
    }

    /// <summary>A new character begins without what a deleted one has left in its slot.</summary>
    public static void ForgetPlayerSettings()
    {
        Span<byte> kept = stackalloc byte[SIZEOF___WndInfo];
        foreach (var name in (ReadOnlySpan<string>)["UserRun", "CameraMode", "Wnd_Chat", "Wnd_Hotkey", "Wnd_Help", "Wnd_Party", "Wnd_Msg"])
        {
            if (RegGetSetting(name, kept))
                RegPutSetting(name, []);
        }
    }

    [Reset(Lifetime.Host)]
    private static void ResetSettingsStatics()
    {
        s_Registry.Clear();
        HostRegQueryValue = null;
        HostRegSetValue = null;
    }
}
