/*
 * Lets the player edit the voices on copies. Open2622 loads the saved voices and copies them into
 * m_Kill and m_Assist, the buttons of a row change or preview an entry there, and Apply copies one
 * group back and saves it. Refresh writes the names after each change.
 */
using static Velquor.Core.COffline2622Narration;

namespace Velquor.Core;

/// <summary>Lets the player choose a voice for each step of a streak. Nothing is kept until it is applied.</summary>
public sealed class COffline2622NarrationSetup : COffline2622Window
{
    private const string KillRow = "base_kill_", AssistRow = "base_assist_";

    public static COffline2622NarrationSetup? s_pInstance;

    private readonly int[] m_Kill = new int[Kill.Length], m_Assist = new int[Assist.Length];

    public static void Open2622()
    {
        if ((s_pInstance = Made(s_pInstance, @"ui\re_narration.uif", 40)) is not { } window)
            return;
        // Loading comes before the copies, so the window starts from what the file holds.
        COffline2622Narration.Load();
        Kill.CopyTo(window.m_Kill, 0);
        Assist.CopyTo(window.m_Assist, 0);
        window.Refresh();
        window.Open();
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message) =>
        message == Q7UIDef.UIMSG_BUTTON_CLICK && (OnRow(sender, KillRow, m_Kill, PreviewKill) || OnRow(sender, AssistRow, m_Assist, PreviewAssist))
        || base.ReceiveMessage(sender, message);

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        // The default buttons change only the copies; the voices in use stay until the apply
        // button of that group is pressed.
        if (sender.HasId("btn_kill_aply"))
            Apply(m_Kill, Kill);
        else if (sender.HasId("btn_assi_aply"))
            Apply(m_Assist, Assist);
        else if (sender.HasId("btn_kill_defult"))
            KILL_DEFAULT.CopyTo(m_Kill, 0);
        else if (sender.HasId("btn_assi_defult"))
            ASSIST_DEFAULT.CopyTo(m_Assist, 0);
        else
            return base.OnButton(id, sender);
        Refresh();
        return true;
    }

    private static void Apply(int[] edited, int[] used)
    {
        // The voices take effect even when saving fails. SaveVoices writes both groups, but edits
        // in the other group are not included, because they are still only in its copy.
        edited.CopyTo(used, 0);
        if (SaveVoices())
            CUIQuenbyHelper25.TellSaved();
        else
            CUIOption.TellNotSaved();
    }

    private bool OnRow(CQ7UIBase button, string prefix, int[] choices, Action<int, int> preview)
    {
        // The buttons have the same ids in each row, so the parent tells which step is meant:
        // base_kill_3 is step 3, while base_kill_12 is out of range and is refused.
        var row = button.m_pParent?.m_szID ?? "";
        if (!row.StartsWith(prefix, StringComparison.OrdinalIgnoreCase))
            return false;
        if (!int.TryParse(row.AsSpan(prefix.Length), out var step) || (uint)step >= choices.Length)
            return false;
        // Voice clamps the result, so the arrows stop at the first and last voice and do not wrap
        // around.
        if (button.HasId("btn_left"))
            choices[step] = Voice(choices[step] - 1);
        else if (button.HasId("btn_right"))
            choices[step] = Voice(choices[step] + 1);
        else if (button.HasId("btn_play"))
            preview(step, choices[step]);
        else
            return false;
        Refresh();
        return true;
    }

    private void Refresh()
    {
        for (var i = 0; i < m_Kill.Length; i++)
            Text(Find(KillRow + i), "str_Num", VOICE_NAMES[Voice(m_Kill[i])]);
        for (var i = 0; i < m_Assist.Length; i++)
            Text(Find(AssistRow + i), "str_Num", VOICE_NAMES[Voice(m_Assist[i])]);
    }

    [Reset(Lifetime.Character)]
    private static void ResetSetup() => WindowSetUp.Drop(ref s_pInstance);
}
