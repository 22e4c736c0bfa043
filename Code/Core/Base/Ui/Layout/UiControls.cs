namespace Velquor.Core;

/// <summary>Makes the control that stands for a node of a layout or of the engine's copy of it.</summary>
public static class UiControls
{
    /// <summary>A new control of a kind, a plain one for kinds without a class; null for flash, which nothing shows.</summary>
    public static CQ7UIBase? Create(UiNodeType type) => type switch
    {
        UiNodeType.Button => new CQ7UIButton(),
        UiNodeType.Static => new CQ7UIStatic(),
        UiNodeType.Progress => new CQ7UIProgress(),
        UiNodeType.Image => new CQ7UIImage(),
        UiNodeType.ScrollBar => new CQ7UIScrollBar(),
        UiNodeType.String => new CQ7UIString(),
        UiNodeType.TrackBar => new CQ7UITrackBar(),
        UiNodeType.Edit => new CQ7UIEdit(),
        UiNodeType.Area => new CQ7UIArea(),
        UiNodeType.Icon => new CQ7UIIcon(),
        UiNodeType.List => new CQ7UIList(),
        UiNodeType.Flash => null,
        _ => new CQ7UIBase { m_eType = type },
    };

    /// <summary>Copies a control of any kind with everything below it. The copy has no parent; what it points at lies in the copy.</summary>
    public static CQ7UIBase Copy(CQ7UIBase source)
    {
        var copy = source switch
        {
            CQ7UIButton => new CQ7UIButton(),
            CQ7UIEdit => new CQ7UIEdit(),
            CQ7UIStatic => new CQ7UIStatic(),
            CQ7UIProgress => new CQ7UIProgress(),
            CQ7UIIcon => new CQ7UIIcon(),
            CQ7UIDBCLButton => new CQ7UIDBCLButton(),
            CQ7UIImage => new CQ7UIImage(),
            CQ7UIScrollBar => new CQ7UIScrollBar(),
            CQ7UIString => new CQ7UIString(),
            CQ7UITrackBar => new CQ7UITrackBar(),
            CQ7UIArea => new CQ7UIArea(),
            CQ7UIList => new CQ7UIList(),
            _ => new CQ7UIBase(),
        };
        copy.CopyFrom(source);
        foreach (var child in source.m_Children)
            copy.AddChildBack25(Copy(child));
        copy.LinkChildren25();
        return copy;
    }
}
