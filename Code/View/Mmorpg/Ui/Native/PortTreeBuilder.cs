namespace Velquor.View;

/// <summary>Makes the game's controls for the nodes of the engine's templates.</summary>
public static class PortTreeBuilder
{
    /// <summary>The control that a node stands for; null when it and all below it have none.</summary>
    public static CQ7UIBase? Create(UiNodeMeta meta) => UiControls.Create(meta.type);

    /// <summary>Takes over what only this kind of control has.</summary>
    public static void ApplyTypeFields(CQ7UIBase ui, UiNodeMeta meta, Entity go)
    {
        switch (ui)
        {
            case CQ7UIArea area:
                area.m_eAreaType = meta.areaType;
                break;
            case CQ7UIEdit edit:
                if (go.Get<GuiInput>() is { Limit: > 0 } field) edit.SetMaxString(field.Limit);
                break;
            case CQ7UIString text:
                if (go.Get<GuiText>() is not { } shown) break;
                // The text first: a new colour is told to the engine's side, which then writes what the control says.
                text.SetStringNative25(Q7Lang.ToGame(shown.Text));
                text.SetColor(UiNodeMeta.ToArgb(shown.Color));
                break;
            case CQ7UIList list:
                if (go.Get<UiListStyle>() is { } style) list.SetFontNative25(style.fontSize, UiNodeMeta.ToArgb(style.color), style.bold, style.italic);
                break;
        }
    }
}
