/*
 * Creates, binds and releases the three option windows that the static fields hold.
 * CreateSubWindows25 drops the old ones and makes each through MakeSub with a binder that links
 * its buttons to options. The picture window also gets DxButton, which lowers the graphics through
 * the host's hook or, without one, by setting options to 0. Users of the fields must expect null,
 * before creation, after release and when a layout did not load.
 */
namespace Velquor.Core;

// The windows that buttons of the option pages open.
public sealed partial class CUIQuenbyHelper25
{
    /// <summary>
    /// BindDx gives it 1 for btn_dx11 and 0 for btn_dx9; while it is on, base_imgCover is shown.
    /// </summary>
    private const string SimplePicture = "DXType/DXType";

    /// <summary>Takes the lowest preset of the host's graphics.</summary>
    public static Action? HostLowestPreset25;

    /// <summary>The details of the picture, of loot on its way into the bag, and of the icons of cast skills. Null without a layout.</summary>
    public static CUIOptionSubWnd25? s_pDxOption25, s_pLootOption25, s_pSkillIconOption25;

    // What the pages have of a preset
    private static readonly string[] s_ofPreset =
        ["ViewPort/Distance", "Frame/SecPerFrame", "WeaponEffect/EffectVisible", "LocalEffect/EffectVisible", "NpcFx/Use"];

    /// <summary>
    /// Set to 0 when the host has no preset. Bright, ColorFilter and DXType are bound in the same
    /// window but not listed, so they keep their values.
    /// </summary>
    private static readonly string[] s_lowest =
    [
        "DXType/BUMP", "DXType/WATER", "DXType/SHADOW", "Graphic2/Shader", "Graphic2/Shadow", "Graphic2/Water", "Graphic2/Trr", "Graphic2/Bump",
        "Graphic2/Effect", "Graphic2/Filter",
    ];

    /// <summary>Makes the three windows, hidden in the middle of a screen of that size, in place of those that there were.</summary>
    public static void CreateSubWindows25(CQ7UIBase parent, __TABLE_UI_RESRC row, int width, int height)
    {
        // The fields are overwritten below, so the windows they hold have to be disposed before
        // that.
        ReleaseSubWindows();
        s_pDxOption25 = MakeSub(parent, @"ui\re_dxtypeoptioin.uif", width, height, BindDx, "btn_aply");
        s_pLootOption25 = MakeSub(parent, row.szUiReNewLootingOption, width, height, BindLoot, null);
        s_pSkillIconOption25 = MakeSub(parent, row.szUiReSkillIconViewerOption, width, height, BindSkillIcon, null);
        // Only the hooks below need the picture window; the other two stay usable without it.
        if (s_pDxOption25 == null)
            return;
        s_pDxOption25.OnButton = DxButton;
        s_pDxOption25.OnValues = static window => window.GetChildByID("base_imgCover")?.SetVisible(COption25.On(SimplePicture));
    }

    public static CUIOptionSubWnd25? MakeSub(CQ7UIBase parent, string? file, int width, int height, Action<CUIOptionSubWnd25> binder, string? applyId)
    {
        if (string.IsNullOrEmpty(file))
            return null;
        var window = new CUIOptionSubWnd25(binder, applyId);
        window.Init(parent);
        // The size is read after loading. A window 400 wide on a screen of 1024 stands at 312.
        if (window.LoadFromFile(file))
            return window.At((width - window.GetWidth()) / 2, (height - window.GetHeight()) / 2);
        // A window whose layout fails to load is disposed here, so callers get either a loaded
        // window or null.
        window.Dispose();
        return null;
    }

    private static void BindDx(CUIOptionSubWnd25 window)
    {
        window.Radio(window, "btn_dx11", SimplePicture, 1);
        window.Radio(window, "btn_dx9", SimplePicture, 0);
        window.Check(window, "btn_bump", "DXType/BUMP");
        window.Check(window, "btn_water", "DXType/WATER");
        Choice("DXType/SHADOW", "btn_shaow_no", "btn_shaow_low", "btn_shaow_high");
        window.Check(window, "btn_filter", "Graphic2/Filter");
        window.Step(window, "btn_down", "btn_up", "str_bright", "Graphic2/Bright");
        Choice("Graphic2/ColorFilter", "btn_cfilter_0", "btn_cfilter_1", "btn_cfilter_2", "btn_cfilter_3");
        Choice("Graphic2/Trr", "btn_dx9_trr_Low", "btn_dx9_trr_mid", "btn_dx9_trr_high");
        window.Check(window, "btn_dx9_bluer", "Graphic2/Effect");
        window.Check(window, "btn_dx9_shader", "Graphic2/Shader");
        Choice("Graphic2/Shadow", "btn_dx9_shadow_no", "btn_dx9_shadow_Low", "btn_dx9_shadow_mid", "btn_dx9_shadow_high");
        Choice("Graphic2/Water", "btn_dx9_water_Low", "btn_dx9_water_mid", "btn_dx9_water_high");
        window.Check(window, "btn_dx9_bump", "Graphic2/Bump");
        foreach (var row in (ReadOnlySpan<string>)["btn_bump", "btn_dx9_bump", "btn_dx9_shader"])
            HideRow25(window, row);
        window.GetChildByID<CQ7UIButton>("btn_dx9")?.SetState(Q7UIDef.UI_STATE_BUTTON_DISABLE);

        // A button's place in the list is the value it stands for: btn_shaow_no is 0 and
        // btn_shaow_high is 2. A new button in the middle would shift the values after it.
        void Choice(string option, params ReadOnlySpan<string> buttons)
        {
            for (var value = 0; value < buttons.Length; value++)
                window.Radio(window, buttons[value], option, value);
        }
    }

    /// <summary>
    /// True means that the press was dealt with here, which holds for btn_all_low alone.
    /// </summary>
    private static bool DxButton(CQ7UIBase sender)
    {
        if (!sender.HasId("btn_all_low"))
            return false;
        if (HostLowestPreset25 == null)
        {
            foreach (var option in s_lowest)
                COption25.Change(option, 0);
            return true;
        }
        // What was changed and not saved goes too, or saving would bring it back.
        foreach (var option in s_pDxOption25!.m_Binds.Select(static bind => bind.Opt).Concat(s_ofPreset))
            COption25.Change(option, COption25.StoredOf(option));
        // Called after the loop, which would otherwise write over what the preset changes;
        // ShowPages then reads the new values into the open window.
        HostLowestPreset25();
        ShowPages();
        return true;
    }

    /// <summary>
    /// Clearing the fields matters as much as disposing, since the option pages open the windows
    /// through them with a null check.
    /// </summary>
    [Reset(Lifetime.Character)]
    private static void ReleaseSubWindows()
    {
        s_pDxOption25?.Dispose();
        s_pLootOption25?.Dispose();
        s_pSkillIconOption25?.Dispose();
        s_pDxOption25 = null;
        s_pLootOption25 = null;
        s_pSkillIconOption25 = null;
    }

    /// <summary>
    /// Without the hook, btn_all_low goes back to setting the options in s_lowest to 0.
    /// </summary>
    [Reset(Lifetime.Host)]
    private static void ResetHooks() => HostLowestPreset25 = null;
}
