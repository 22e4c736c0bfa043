/*
 * Lets the player switch the skill icons on or off and step their size, speed and ratio. Change
 * writes straight to the static options of COffline2622FloatingIcons, and the base class then
 * saves them and calls Refresh.
 */
using static Velquor.Core.COffline2622FloatingIcons;

namespace Velquor.Core;

/// <summary>The options of the icons that rise when a skill is used: "/skillview".</summary>
public sealed class COffline2622SkillViewOption : FloaterOptionWindow
{
    public static COffline2622SkillViewOption? s_pInstance;

    public static new void Toggle() => (Made(ref s_pInstance, @"ui\re_skilliconvieweroption.uif") as COffline2622Window)?.Toggle();

    protected override bool Change(string id)
    {
        if (id == "btn_onoff")
        {
            SkillOn = !SkillOn;
            return true;
        }
        // The size moves by 4 and is held within 16 and 64, so one more step up at 64 changes
        // nothing, yet still counts as handled.
        return Step(id, "btn_size", ref SkillSize, 16, 64, 4)
            || Step(id, "btn_speed", ref SkillSpeed, 1, FastestSpeed)
            || Step(id, "btn_percent", ref SkillRatio);
    }

    protected override void Refresh()
    {
        Text("str_onoff", Q7Lang.OnOff(SkillOn));
        Check("btn_onoff", SkillOn);
        Number("str_size", SkillSize);
        Number("str_speed", SkillSpeed);
        Number("str_percent", Percent(SkillRatio));
    }

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter() => WindowSetUp.Drop(ref s_pInstance);
}
