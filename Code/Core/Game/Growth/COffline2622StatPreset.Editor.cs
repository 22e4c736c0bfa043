using System.Globalization;

namespace Velquor.Core;

// The panel in which one preset is planned.
public sealed partial class COffline2622StatPreset
{
    public readonly int[] m_iEdit = new int[STATS];
    public readonly CQ7UIString?[] m_pEditStrs = new CQ7UIString?[STATS];

    /// <summary>What the class starts with: no value goes below it.</summary>
    public int[] m_iBase = new int[STATS];

    /// <summary>What the five values may add up to.</summary>
    public int m_iTotal;

    public int m_iEditSlot = NoSlot;
    public CQ7UIBase? m_pEditor;
    public CQ7UIString? m_pEditTitle, m_pEditPoint;

    private readonly COfflineHoldRepeat _repeat = new();

    // Those that lower and raise a stat.
    private readonly CQ7UIButton?[] _signs = new CQ7UIButton?[2 * STATS];
    private Action<CQ7UIButton>? _press;

    private long PointsLeft => m_iTotal - m_iEdit.Sum(value => (long)value);

    /// <summary>An empty slot begins with the character's stats. What the level does not allow is taken off from the last stat on.</summary>
    public void OpenEditor(int slot)
    {
        if (slot is < 0 or >= SLOTS)
            return;
        (m_iEditSlot, m_iBase) = (slot, BaseStats());
        m_iTotal = FreePoints() + m_iBase.Sum();
        var planned = IsEmpty(slot) ? CurrentStats() : m_iSaved[slot];
        for (var stat = 0; stat < STATS; stat++)
            m_iEdit[stat] = Math.Max(m_iBase[stat], planned[stat]);
        for (var stat = STATS - 1; stat >= 0 && PointsLeft < 0; stat--)
            m_iEdit[stat] = (int)Math.Max(m_iBase[stat], m_iEdit[stat] + PointsLeft);
        m_pEditTitle?.SetString(Q7Lang.L("Save Slot ", "Kayıt ") + (slot + 1));
        RefreshEditor();
        ShowEditor(true);
    }

    /// <summary>A held button goes on counting, as the same ones of the character's window do.</summary>
    public override void Tick()
    {
        base.Tick();
        if (m_bVisible && m_pEditor is { m_bVisible: true })
            _repeat.Tick(_signs, _press ??= button => ReceiveMessage(button, Q7UIDef.UIMSG_BUTTON_CLICK));
    }

    public void RefreshEditor()
    {
        for (var stat = 0; stat < STATS; stat++)
            m_pEditStrs[stat]?.SetStringAsInt(m_iEdit[stat]);
        m_pEditPoint?.SetStringAsInt((int)PointsLeft);
    }

    public void ShowEditor(bool show)
    {
        m_pEditor?.SetVisible(show);
        m_pList?.SetVisible(!show);
    }

    // Back to the list, as its own button does.
    private bool LeavesEditorBy(int key)
    {
        if (key != DInput.DIK_ESCAPE || m_pEditor is not { m_bVisible: true })
            return false;
        ShowEditor(false);
        return true;
    }

    private void Change(int stat, bool isRaise)
    {
        if (isRaise && PointsLeft > 0 && m_iEdit[stat] < byte.MaxValue)
            m_iEdit[stat]++;
        else if (!isRaise && m_iEdit[stat] > m_iBase[stat])
            m_iEdit[stat]--;
        RefreshEditor();
    }

    private void SaveEdited()
    {
        if (m_iEditSlot == NoSlot)
            return;
        m_iSaved[m_iEditSlot] = [.. m_iEdit];
        COption25.SetText(Key(m_iEditSlot), string.Join(',', m_iEdit.Select(value => value.ToString(CultureInfo.InvariantCulture))));
        ShowEditor(false);
        RefreshList();
    }

    private void BindEditor()
    {
        m_pEditor = COfflineUI.Find(this, "base_stat");
        for (var stat = 0; stat < STATS; stat++)
        {
            m_pEditStrs[stat] = COffline2622Window.Str(m_pEditor, $"str_{stat}");
            COffline2622Window.Text(m_pEditor, $"str_val_{stat}", s_statNames[stat]);
            for (var sign = 0; sign < 2; sign++)
                _signs[2 * stat + sign] = COfflineUI.Find<CQ7UIButton>(m_pEditor, $"btn_{stat}_{sign}");
        }
        (m_pEditTitle, m_pEditPoint) = (COffline2622Window.Str(m_pEditor, "str_Title"), COffline2622Window.Str(m_pEditor, "str_point"));
        m_pEditor?.SetVisible(false);
    }
}
