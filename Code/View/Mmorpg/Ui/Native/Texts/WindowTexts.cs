using System.Runtime.CompilerServices;

namespace Velquor.View;

/// <summary>Makes the texts of the engine's windows as large as <see cref="UiYaziStandardi"/> wants them.</summary>
public static class WindowTexts
{
    private const float SmallestScale = 0.25f;
    private const float LargestScale = 4;
    private const float SmallestStep = 0.05f;
    private const float SmallestMove = 0.001f;
    private const int RowGap = 4;
    private const int RowWithoutStyle = 14;

    private static readonly ConditionalWeakTable<UiWindow, Done> s_done = [];
    private static readonly List<GuiText> s_texts = [];
    private static readonly List<UiListStyle> s_lists = [];
    private static Action<UiWindow>? s_leastSizeChanged;

    extension(UiYaziStandardi)
    {
        /// <summary>Lays a window out again whose texts need another size than before. In English: "the floor has changed".</summary>
        public static Action<UiWindow>? TabanDegisti
        {
            get => s_leastSizeChanged;
            set => s_leastSizeChanged = value;
        }

        /// <summary>How large an object shows where its window has room: its scale in the layer. 0 when that cannot be told, or makes no sense.</summary>
        /// <remarks>In English: "scale".</remarks>
        public static float Olcek(Entity? node, UiWindow? window)
        {
            if (!node || !window || !window.Set || window.Set.Layers[(int)window.Layer] is not { Alive: true } layer)
                return 0;
            var scale = node.WorldScale.Y / layer.Entity.WorldScale.Y / window.ScreenShare;
            return scale is >= SmallestScale and <= LargestScale ? scale : 0;
        }

        /// <summary>The size that a text should have. In English: "target".</summary>
        public static float Hedef(GuiText text, float designed, float scale) => UiYaziStandardi.Hedef(designed, scale, text.Entity.Rect?.Rect.Height ?? 0);

        /// <summary>Marks the texts that a window has by design, before anything is made in it: what has no <see cref="UiYaziIz"/> later was made by code.</summary>
        public static void Mark(UiWindow window)
        {
            if (UiYaziStandardi.Min <= 0)
                return;
            window.Entity.All(s_texts, inactive: true);
            foreach (var text in s_texts)
                text.Entity.GetOrAdd<UiYaziIz>();
            s_texts.Clear();
        }

        /// <summary>The size that a text has by design.</summary>
        public static float Designed(GuiText text) => text.Entity.Get<UiYaziIz>() is { orj: > 0 } trace ? trace.orj : text.Size;

        /// <summary>Gives a text another size than its design has, and makes it readable.</summary>
        public static void Design(GuiText text, float size)
        {
            var trace = text.Entity.Get<UiYaziIz>();
            if (trace is { isGiven: true })
                return;
            (text.Size, text.AutoSize) = (size, false);
            trace?.orj = -1;
            UiYaziStandardi.Apply(text);
        }

        /// <summary>Gives a text the size for which code has made room. Only the player's wish changes it from now on.</summary>
        public static void Give(GuiText text, float size) => Give(text, size, -1, -1);

        /// <summary>The same for a text that is as large as its box allows, between two sizes.</summary>
        public static void Give(GuiText text, float smallest, float largest) => Give(text, largest, smallest, largest);

        /// <summary>Makes one text readable. Its window is found above it when none is given.</summary>
        public static void Apply(GuiText? text, UiWindow? window = null)
        {
            if (UiYaziStandardi.Min <= 0 || !text)
                return;
            var scale = UiYaziStandardi.Olcek(text.Entity, window ?? text.Entity.Up<UiWindow>());
            if (scale > 0)
                Apply(text, scale);
        }

        /// <summary>Makes all texts of a window readable. Nothing happens while its scale, the number of its texts and the player's wish are as before, unless forced.</summary>
        public static void ApplyWindow(UiWindow? window, bool force)
        {
            if (UiYaziStandardi.Min <= 0 || !window || !window.Set)
                return;
            var scale = UiYaziStandardi.Olcek(window.Entity, window);
            if (scale == 0)
                return;

            window.Entity.All(s_texts, inactive: true);
            var texts = s_texts.Count;
            var signature = scale + 1000 * window.Set.DesignW;
            var isKnown = s_done.TryGetValue(window, out var done);
            // Only windows that were open have followed a new wish.
            var moved = isKnown && (Math.Abs(signature - done!.Signature) >= SmallestMove || !force && !done.Multiplier.Equals(UiYaziStandardi.Carpan));
            if (force || moved || !isKnown || texts != done!.Texts)
                ApplyAll(window, scale);
            s_texts.Clear();
            s_done.AddOrUpdate(window, new Done(signature, texts, UiYaziStandardi.Carpan));
            // The hook asks for this window again, which finds it done.
            if (moved)
                s_leastSizeChanged?.Invoke(window);
        }

        /// <summary>The height of a list's rows. In English: "list row".</summary>
        public static float ListeSatir(UiListStyle? style)
        {
            float height = style ? style.fontSize + RowGap : RowWithoutStyle;
            if (UiYaziStandardi.Min <= 0 || UiYaziStandardi.ListeSatirMin <= 0 || !style)
                return height;
            var scale = UiYaziStandardi.Olcek(style.Entity, style.Entity.Up<UiWindow>());
            return scale > 0 ? Math.Max(height, UiYaziStandardi.ListeSatirMin / scale) : height;
        }
    }

    /// <summary>Has the open windows follow when the player wants larger or smaller texts.</summary>
    public static void Install() => UiYaziStandardi.HostApply = static () =>
    {
        foreach (var window in UiHost.Instance?.NativeSet?.OpenWindows.ToArray() ?? [])
        {
            UiYaziStandardi.ApplyWindow(window, force: true);
            s_leastSizeChanged?.Invoke(window);
        }
    };

    private static void ApplyAll(UiWindow window, float scale)
    {
        window.Entity.All(s_lists, inactive: true);
        foreach (var list in s_lists)
        {
            Apply(list, UiYaziStandardi.Olcek(list.Entity, window));
            if (list.content is { Alive: true, Entity.ChildCount: > 0 } rows && rows.Entity.ChildAt(0).Get<PortListRow>() is { Bridge: { } bridge, List: { } shown })
                bridge.ListChanged(shown); // its rows get another height
        }
        s_lists.Clear();
        foreach (var text in s_texts)
            Apply(text, UiYaziStandardi.Olcek(text.Entity, window));
        if (window is PortBridgeWindow { Port: { } port })
            port.m_fLeastTextSize25 = Math.Min(UiYaziStandardi.MinEtkin / scale, UiYaziStandardi.TabanTavan);
    }

    private static void Give(GuiText text, float size, float least, float most)
    {
        var trace = text.Entity.GetOrAdd<UiYaziIz>();
        (trace.orj, trace.orjMin, trace.orjMax) = (size, least, most);
        trace.isGiven = trace.muaf = true;
        Follow(text, trace);
    }

    // What is wished larger still gets as small as before where it has no room.
    private static void Follow(GuiText text, UiYaziIz given)
    {
        text.AutoSize = given.orjMax > 0;
        if (text.AutoSize)
            (text.AutoMin, text.AutoMax) = (given.orjMin * Math.Min(1, UiYaziStandardi.Carpan), given.orjMax * UiYaziStandardi.Carpan);
        else
            text.Size = given.orj * UiYaziStandardi.Carpan;
    }

    private static void Apply(GuiText text, float scale)
    {
        if (text.Entity.Get<UiYaziIz>() is { isGiven: true } given)
        {
            Follow(text, given);
            return;
        }
        // The rows of a list are as large as its style says, which has grown already.
        if (text.Entity.Up<UiListStyle>() is { } list)
        {
            text.Size = list.fontSize;
            return;
        }
        if (scale == 0 || Trace(text.Entity, text.Size, text.AutoMin, text.AutoMax) is not { muaf: false } trace)
            return;
        text.Size = Stepped(text.Size, UiYaziStandardi.Hedef(text, trace.orj, scale));
        if (!text.AutoSize)
            return;
        text.AutoMin = Stepped(text.AutoMin, UiYaziStandardi.Hedef(text, trace.orjMin, scale));
        text.AutoMax = Stepped(text.AutoMax, UiYaziStandardi.Hedef(text, trace.orjMax, scale));
    }

    private static void Apply(UiListStyle list, float scale)
    {
        if (scale == 0 || Trace(list.Entity, list.fontSize, -1, -1) is not { muaf: false } trace)
            return;
        list.fontSize = (int)MathF.Round(UiYaziStandardi.Hedef(trace.orj, scale, 0));
    }

    private static UiYaziIz Trace(Entity node, float size, float least, float most)
    {
        var trace = node.GetOrAdd<UiYaziIz>();
        if (trace.orj < 0)
        {
            trace.orj = size;
            trace.orjMin = least;
            trace.orjMax = most;
        }
        return trace;
    }

    private static float Stepped(float size, float wanted) => Math.Abs(wanted - size) > SmallestStep ? wanted : size;

    /// <summary>How a window was when its texts were done.</summary>
    private sealed record Done(float Signature, int Texts, float Multiplier);

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_leastSizeChanged = null;
}
