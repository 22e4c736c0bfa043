namespace Velquor.View;

// The focus of boxes to type into.
public sealed partial class PortBridge
{
    // The selected object that was looked at last, with its box.
    private static Entity? s_EditSel;
    private static GuiInput? s_EditField;

    /// <summary>Whether a box of the engine takes what is typed.</summary>
    public static bool NativeEditFocused
    {
        get
        {
            if (GuiEvents.Current?.Selected is not { } selected)
                return false;
            if (!ReferenceEquals(selected, s_EditSel))
                (s_EditSel, s_EditField) = (selected, selected.Get<GuiInput>());
            return s_EditField is { Alive: true, Accepting: true };
        }
    }

    public void EditFocus(CQ7UIEdit edit, bool focused)
    {
        if (!Find(edit, out var node) || !node.Edit)
            return;
        // The game may have set another limit than the layout's. A finger puts the keyboard away by a tap beside the field.
        if (focused)
            (node.Edit.Limit, node.Edit.Holds) = (edit.MaxLength, edit.IsAsked && UiNative25.PortMouse);
        if (node.Edit.Accepting == focused)
            return;
        if (focused)
            node.Edit.Activate();
        else
            node.Edit.Deactivate();
    }

    private void MarkText(CQ7UIEdit edit)
    {
        if (Find(edit, out var node) && node.Edit)
            node.Edit.MarkAll();
    }

    /// <summary>Whether a control is shown by a box of the engine right now.</summary>
    public static bool HasNativeEdit(CQ7UIEdit? edit) => edit != null && Current is { } bridge && bridge.Find(edit, out var node) && node.Edit && node.Go.ActiveInTree;

    [Reset(Lifetime.Host)]
    private static void ResetEditsStatics()
    {
        s_EditSel = null;
        s_EditField = null;
    }
}
