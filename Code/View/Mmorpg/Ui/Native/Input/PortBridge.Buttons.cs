/*
 * Carries the state of the game's buttons and the ratio of its progress bars over to the engine
 * controls that stand for them. StateChanged looks up the control's node, sets whether the button
 * can be pressed, then updates its tick box and the child pictures made for single states. Last it
 * changes the button's own picture, through ShowDesigned or ShowPlain, and both put sprites on by
 * Wear. The node remembers between calls which state pictures were found and whether a pressed
 * look is being held.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.View;

// How buttons and bars look.
public sealed partial class PortBridge
{
    // The numbers of a button's pictures.
    private const int NormalLook = 0, DownLook = 1, OnLook = 2, DisabledLook = 3;

    // A picture of this name is drawn for disabled buttons; any other is only what the normal one was made of.
    private const string DrawnDisabled = "pasif";

    /// <summary>
    /// Also serves as a mark: ShowDesigned replaces a tint only if it is white or exactly this
    /// grey.
    /// </summary>
    private static readonly Color s_grey = new(0.5f, 0.5f, 0.5f);

    public void StateChanged(CQ7UIBase control)
    {
        if (control is not CQ7UIButton || !Find(control, out var node) || !node.Btn)
            return;
        var state = control.m_eState;
        bool isDown = IsDown(state), isDisabled = state == UI_STATE_BUTTON_DISABLE;
        node.Btn.Interactable = !isDisabled;
        OnayKutusu(node, isDown);
        ShowStateImage(node, isDisabled ? DisabledLook : isDown ? DownLook : state == UI_STATE_BUTTON_ON ? OnLook : NormalLook);
        if (node.Btn is { Look: GuiLook.Swap, Target: GuiImage target } && IsRefWindow(WindowOf(node)))
            ShowDesigned(node, target, isDown, isDisabled);
        else if (node.Img)
            ShowPlain(node, node.Img, state, isDown);
    }

    public void ProgressChanged(CQ7UIProgress progress, float ratio)
    {
        if (Find(progress, out var node) && node.Prog)
            node.Prog.SetRatio(ratio);
    }

    private static bool IsDown(byte state) => state is UI_STATE_BUTTON_DOWN or UI_STATE_BUTTON_DOWN_2CHECKDOWN or UI_STATE_BUTTON_DOWN_2CHECKUP;

    /// <summary>Shows in a button's box whether it is ticked. In English: "check box".</summary>
    private static void OnayKutusu(Node n, bool isaretli)
    {
        if (n.Go.Child(TickBox)?.Get<GuiImage>() is not { } box)
            return;
        var wanted = isaretli ? Ticked : Unticked;
        if (box.Sprite is { Alive: true } shown && shown.Name == wanted)
            return;
        // The sprite is handed to a callback, so box and sprite are both tested again there before
        // use.
        UiAtlasBinder.AtlasSprite(TickAtlas, wanted, sprite =>
        {
            if (!box || !sprite)
                return;
            (box.Sprite, box.Enabled) = (sprite, true);
        });
    }

    private static void ShowStateImage(Node node, int look)
    {
        if (node.StateImgs == null)
            CollectStateImages(node);
        var images = node.StateImgs!;
        var looks = node.StateIdx!;
        // A state without a picture of its own falls back to the normal one: with looks 0 and 1,
        // look 3 becomes 0.
        if (look != NormalLook && Array.IndexOf(looks, look) < 0)
            look = NormalLook;
        for (var i = 0; i < images.Length; i++)
        {
            if (images[i])
                images[i].Active = looks[i] == look;
        }
    }

    /// <summary>
    /// Fills two arrays that run in step, so looks[i] belongs to images[i]. They are kept on the
    /// node, so pictures added later are not noticed.
    /// </summary>
    private static void CollectStateImages(Node node)
    {
        List<Entity> images = [];
        List<int> looks = [];
        foreach (var child in node.Go)
        {
            if (child.Get<UiNodeMeta>() is not { type: UiNodeType.Image, reserved: >= NormalLook and <= DisabledLook } meta)
                continue;
            images.Add(child);
            looks.Add(meta.reserved);
        }
        (node.StateImgs, node.StateIdx) = ([.. images], [.. looks]);
    }

    // Newer designs change the picture under the pointer by themselves; what the game says comes on top of that.
    private static void ShowDesigned(Node node, GuiImage target, bool isDown, bool isDisabled)
    {
        var button = node.Btn!;
        if (button.OnDisabled is { Alive: true } disabled && !disabled.Name.Contains(DrawnDisabled, StringComparison.Ordinal))
            button.OnDisabled = null;
        if (!button.OnDisabled)
        {
            var light = isDisabled ? s_grey : Color.White;
            // Any other colour stays as it is.
            if (target.Color == Color.White || target.Color == s_grey)
                target.Color = light;
        }
        if (node.Go.Get<MobilRefAction>() is { seciliSprite.Alive: true } tab)
            tab.SekmeGorunum(isDown);
        else
            Wear(target, isDown && button.OnPressed ? button.OnPressed : button.OnSelected);
    }

    private static void ShowPlain(Node node, GuiImage image, byte state, bool isDown)
    {
        var button = node.Btn!;
        if ((node.Ui.m_dwStyle & UISTYLE_BTN_CHECK) != 0)
        {
            if (button.Look == GuiLook.Swap)
                button.Look = GuiLook.None;
            // Only the checked state wears the pressed picture; DOWN_2CHECKUP gets OnSelected,
            // although IsDown counts it as down.
            Wear(image, state == UI_STATE_BUTTON_DOWN_2CHECKDOWN && button.OnPressed ? button.OnPressed : button.OnSelected);
        }
        else if (button.Target == image)
        {
            var stays = isDown && button.OnPressed;
            // Swapping is turned off while the pressed picture is held and on again at release. A
            // button that was not held and still is not returns early, so its look and sprite stay
            // untouched.
            if (stays != node.KaliciBasili)
                (node.KaliciBasili, button.Look) = (stays, stays ? GuiLook.None : GuiLook.Swap);
            else if (!stays)
                return;
            Wear(image, stays ? button.OnPressed : button.OnSelected);
        }
    }

    /// <summary>
    /// A missing sprite leaves the image unchanged, so callers may pass null. An Override that
    /// differs from the new sprite is cleared.
    /// </summary>
    private static void Wear(GuiImage image, Sprite? sprite)
    {
        if (!sprite)
            return;
        image.Sprite = sprite;
        if (image.Override != sprite)
            image.Override = null;
    }
}
