/*
 * Edits the shared macro lines in one field each. Load binds the fields, and OpenSetup calls Fill
 * to copy the lines in before it opens a hidden window. Only OK copies them back, saves the file
 * and refreshes the list; the other two buttons just close, and the next Fill overwrites what was
 * typed.
 */
using static Velquor.Core.COffline2622Macro;

namespace Velquor.Core;

/// <summary>Where the player writes the macros.</summary>
public sealed class COffline2622MacroSetup : COffline2622Window
{
    private const int LongestLine = 120;

    public readonly CQ7UIEdit?[] m_pEdits = new CQ7UIEdit?[COUNT];

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        for (var i = 0; i < COUNT; i++)
        {
            m_pEdits[i] = Find<CQ7UIEdit>($"edit{i}");
            m_pEdits[i]?.SetMaxString(LongestLine);
        }
        return true;
    }

    public void Fill()
    {
        for (var i = 0; i < COUNT; i++)
        {
            m_pEdits[i]?.SetString(Lines[i]);
            // These ids count from 1, those of the edits from 0.
            KeyTexts.Follow(Str($"str_key_{i + 1}"));
        }
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (id is not ("btn_ok" or "btn_cancle" or "btn_closewindow"))
            return base.OnButton(id, sender);
        if (id == "btn_ok")
            Keep();
        Close();
        return true;
    }

    private void Keep()
    {
        // A field that the layout lacks is null and leaves its line as it was.
        for (var i = 0; i < COUNT; i++)
            Lines[i] = m_pEdits[i]?.GetString() ?? Lines[i];
        COffline2622Macro.Save();
        Refreshed();
    }
}
