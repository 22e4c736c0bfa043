namespace Velquor.Core;

/// <summary>The older view of the character in a ring, a tooltip that is always off; players use <see cref="COffline2622CharPreview"/>.</summary>
public sealed class COffline2622CharSealTip : CUIClickThrough
{
    private const int BesidePointer = 26, LeftmostSlot = 21, TreeValues = 5;

    public static COffline2622CharSealTip? s_pInstance;
    public static bool s_bEnabled25;

    // What the server told of each ring, and the rings that it was asked about, by their serials.
    private static readonly Dictionary<int, byte[]> s_Cache = [];
    private static readonly HashSet<int> s_Asked = [];

    public readonly List<__IconItemSkill> m_Icons = [];

    private int m_iShown;

    public static COffline2622CharSealTip? Get(CQ7UIBase? pParent)
    {
        if (s_pInstance is { m_Children.Count: > 0 })
            return s_pInstance;
        var tip = new COffline2622CharSealTip();
        tip.Init(pParent);
        if (!tip.LoadFromFile(SealedSheet.Layout))
        {
            tip.Release();
            return null;
        }
        tip.SetVisibleWithNoSound(false);
        COffline2622Window.Show(tip, "btn_close", false);
        COffline2622Window.Show(tip, "btn_achievement", false);
        return s_pInstance = tip;
    }

    /// <summary>The serial of the character in a ring, which travels as its durability; 0 or less for any other item.</summary>
    public static int SerialOf(__IconItemSkill item) =>
        item.pItemBasic != null && item.GetItemID() == COffline2622CharSeal.ITEM_CYPHER_RING25 ? item.iDurability : 0;

    /// <summary>False when the ordinary tooltip is to be shown.</summary>
    public static bool TryShow(CQ7UIBase pTooltip, int x, int y, __IconItemSkill? item)
    {
        if (!s_bEnabled25 || item == null || SerialOf(item) is not (> 0 and var serial))
            return false;
        if (!s_Cache.TryGetValue(serial, out var data))
        {
            if (s_Asked.Add(serial))
                AskFor(serial);
            return false;
        }
        if (Get(pTooltip.m_pParent) is not { } tip)
            return false;
        if (tip.m_iShown != serial)
            tip.Fill(data);
        tip.m_iShown = serial;
        tip.ShowBeside(x, y);
        return true;
    }

    public static void Hide()
    {
        if (s_pInstance is { m_bVisible: true } tip)
            tip.SetVisibleWithNoSound(false);
    }

    public static void Recv(COffline2622Seal.Rd answer)
    {
        if (answer.B() != 1)
            return;
        var serial = (int)answer.D();
        s_Cache[serial] = answer.contents[^answer.Left..].ToArray();
        Outdate(serial);
    }

    public static void Forget(int id)
    {
        s_Cache.Remove(id);
        s_Asked.Remove(id);
        Outdate(id);
    }

    /// <summary>1 warrior, 2 rogue, 3 magician, 4 priest, 5 any other.</summary>
    public static int OfflineClassKind(int iClass) => (iClass % 100) switch
    {
        1 or 5 or 6 => 1,
        2 or 7 or 8 => 2,
        3 or 9 or 10 => 3,
        4 or 11 or 12 => 4,
        _ => 5,
    };

    public void Fill(byte[] data)
    {
        m_Icons.DropIcons();
        var sheet = new SealedSheet(new COffline2622Seal.Rd(data), TreeValues);
        CGameBase.GetTextByRace(sheet.Race, out var race);
        CGameBase.GetTextByClass((byte)sheet.Class, out var job);
        sheet.ShowValues(this, race, job);
        // A layout may keep spare areas of the same numbers in its corner.
        m_Icons.AddRange(sheet.ShowItems(this, area => area.m_rcRegion.left >= LeftmostSlot));
    }

    private static void AskFor(int serial) =>
        COffline2622Seal.Raw(new COffline2622Seal.Buf().B(COffline2622CharSeal.OP_CHARACTER_SEAL25).B(COffline2622CharSeal.SUB_PREVIEW25).D(serial));

    private static void Outdate(int serial)
    {
        if (s_pInstance?.m_iShown == serial)
            s_pInstance.m_iShown = 0;
    }

    private void ShowBeside(int x, int y)
    {
        var screen = s_CameraData.vp;
        var left = x + GetWidth() + BesidePointer < screen.Width ? x + BesidePointer : Math.Max(0, x - GetWidth());
        SetPos(left, Math.Max(0, Math.Min(y, (int)screen.Height - GetHeight())));
        if (!m_bVisible)
            SetVisibleWithNoSound(true);
        Render();
    }

    [Reset(Lifetime.Character)]
    private static void ForgetSeals()
    {
        WindowSetUp.Drop(ref s_pInstance);
        s_Cache.Clear();
        s_Asked.Clear();
    }

    [Reset(Lifetime.Client)]
    private static void ResetStatics() => s_bEnabled25 = false;
}
