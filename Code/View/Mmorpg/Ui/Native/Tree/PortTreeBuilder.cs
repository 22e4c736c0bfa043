/*
 * Creates a game control from a node's type, then copies into it the values that the node's engine
 * components hold. ApplyTypeFields expects the control, its meta and the entity of the same node.
 * It runs the first case that matches, and a component that is missing leaves the control's own
 * values as they were.
 */
namespace Velquor.View;

/// <summary>Makes the game's controls for the nodes of the engine's templates.</summary>
public static class PortTreeBuilder
{
    private const float PointsPerPixel = 0.75f;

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
            case CQ7UIImage image:
                if (go.Get<GuiImage>() is { } picture)
                    image.SetColor(UiNodeMeta.ToArgb(picture.Color));
                break;
            case CQ7UIEdit edit:
                // A limit of zero or less sets nothing, so the control keeps its own maximum.
                if (go.Get<GuiInput>() is { Limit: > 0 } field)
                    edit.SetMaxString(field.Limit);
                break;
            case CQ7UIString text:
                if (go.Get<GuiText>() is not { } shown)
                    break;
                text.SetColor(UiNodeMeta.ToArgb(shown.Color));
                // The game breaks and fits its texts as they show.
                text.SetFont(text.GetFontName(), (int)MathF.Ceiling(shown.Size * PointsPerPixel), (shown.Bits & FontBits.Bold) != 0, (shown.Bits & FontBits.Italic) != 0);
                text.m_bUifFont25 = true;
                // A localized key replaces any string id that the control already had, so this
                // must come before the text is chosen below.
                if (go.Get<GuiLocalized>() is { FullKey: { } english })
                    text.m_szStringUif = Q7Lang.ToGame(english);
                // With a string id the text comes from the language table; only without one is the
                // template's own text converted and shown.
                text.SetStringNative25(text.m_szStringUif == null ? Q7Lang.ToGame(shown.Text) : Q7Lang.Ui(text.m_szStringUif));
                break;
            // The guard is part of the match: without a UiRange the case is skipped and range,
            // value and page stay untouched.
            case CQ7UIProgress progress when go.Get<UiRange>() is { } range:
                progress.SetRange(range.min, range.max);
                progress.SetCurValue(range.value);
                break;
            case CQ7UITrackBar track when go.Get<UiRange>() is { } range:
                track.SetRange(range.min, range.max);
                track.SetCurrentPos(range.value);
                track.m_iPageSize = range.page;
                break;
            case CQ7UIScrollBar bar when go.Get<UiRange>() is { } range:
                bar.m_iLineSize = range.line;
                break;
            case CQ7UIList list:
                if (go.Get<UiListStyle>() is { } style)
                    list.SetFontNative25(style.fontSize, UiNodeMeta.ToArgb(style.color), style.bold, style.italic);
                break;
        }
    }
}
