namespace Velquor.View;

public sealed partial class PortBridge
{
    /// <summary>A control of the game, and what the engine shows of it.</summary>
    internal sealed class Node(CQ7UIBase ui, Entity go, Node? parent)
    {
        public readonly CQ7UIBase Ui = ui;
        public readonly Entity Go = go;
        public readonly RectNode Rt = go.Rect!;

        /// <summary>That of the control's parent; null for the root of a window.</summary>
        public Node? Parent = parent;

        // What the object has; looked up once.
        public readonly UiNodeMeta? Meta = go.Get<UiNodeMeta>();
        public readonly GuiImage? Img = go.Get<GuiImage>();
        public readonly GuiText? Tmp = go.Get<GuiText>();
        public readonly GuiButton? Btn = go.Get<GuiButton>();
        public readonly UiProgressBar? Prog = go.Get<UiProgressBar>();
        public readonly UiListStyle? List = go.Get<UiListStyle>();
        public readonly GuiInput? Edit = go.Get<GuiInput>();
        public readonly GuiScrollBar? Scroll = go.Get<GuiScrollBar>();
        public readonly GuiSlider? Slide = go.Get<GuiSlider>();

        /// <summary>Set on the root of a window alone; that of a window inside another one has <see cref="SubRoot"/> instead.</summary>
        public PortBridgeWindow? Window;
        public UiWindowRoot? SubRoot;

        /// <summary>From whose region the place counts, instead of from the parent's.</summary>
        public Node? MaskHost;

        /// <summary>Made for a control that came later; for a copy; for the text of a copy; for a picture that belongs to no window.</summary>
        public bool Dynamic, Clone, CloneText, AdHoc;

        /// <summary>The text is the game's, in every language.</summary>
        public bool LocOff;

        /// <summary>The size that the game has given the text; 0 while its design counts.</summary>
        public float FontSize;

        /// <summary>A tooltip in front of everything.</summary>
        public bool Lifted;

        /// <summary>A text whose alignment the game has chosen.</summary>
        public bool Realigned;

        // The picture: what was shown last, and how often only the part of the texture has changed.
        public string LastTex = "";
        public RectF LastUv;
        public int UvMoves;
        public bool UvScroll;

        // The pictures of a button's states.
        public bool KaliciBasili; // In English: "stays pressed".
        public Entity[]? StateImgs;
        public int[]? StateIdx;

        /// <summary>The slot that the object is, where fingers play.</summary>
        public UiSlot? Slot;

        // The rows of a list.
        public List<GuiText?>? RowText;
        public List<PortListRow?>? RowClick;
    }
}
