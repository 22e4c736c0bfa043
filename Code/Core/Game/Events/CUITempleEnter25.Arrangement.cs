namespace Velquor.Core;

// In the chaos dungeon nations do not count: one number takes the place of two.
public sealed partial class CUITempleEnter25
{
    private const int LeastIcon = 40, LargestIcon = 80, WidestSeparator = 34, LowestSeparator = 30, GapBeforeSeparator = 8;

    /// <summary>Whether the window is arranged for the chaos dungeon.</summary>
    public bool m_bKaos82;

    // In English: "nation's icon".
    private CQ7UIBase[]? m_UlusSimge82;

    /// <summary>Arranges the window for its event. In English: "arrangement".</summary>
    private void Duzen82(bool chaos, bool isNew)
    {
        m_bKaos82 = chaos;
        m_UlusSimge82 ??= [.. PlainImages().Where(image => image.GetWidth() is >= LeastIcon and <= LargestIcon && image.GetHeight() is >= LeastIcon and <= LargestIcon)];
        foreach (var icon in m_UlusSimge82)
            icon.SetVisible(!chaos);
        if (chaos)
        {
            Set("txt_dorv_0", Q7Lang.L("Participants", "Katılımcılar"));
            if (isNew)
                Set("txt_vant_0", NoCount);
        }
        BaslikGenislik82(chaos);
    }

    /// <summary>The longer caption of the chaos dungeon gets the room up to the separator on the engine's side, too. In English: "caption width".</summary>
    private void BaslikGenislik82(bool chaos)
    {
        if (CMobilVeri25.YerliBul(this, "txt_dorv_0") is not { } node)
            return;
        var factor = 1f;
        if (chaos && F("txt_dorv_0") is { } label && label.GetWidth() is > 0 and var width)
        {
            var separator = PlainImages().FirstOrDefault(image => image.GetWidth() <= WidestSeparator && image.GetHeight() > LowestSeparator);
            var room = separator == null ? 2 * width : separator.m_rcRegion.left - label.m_rcRegion.left - GapBeforeSeparator;
            if (room > width)
                factor = (float)room / width;
        }
        UiNative25.Nodes!.Widen(node, factor);
    }

    private IEnumerable<CQ7UIBase> PlainImages() => Panel?.m_Children.OfType<CQ7UIImage>().Where(image => image.m_szID.Length == 0) ?? [];

    public override void Release()
    {
        base.Release();
        m_UlusSimge82 = null;
    }
}
