/*
 * Ties the controls of the option window to named options such as Sound/Bgm. BuildBindings goes
 * through the subjects one after another; each method names a group, a control id and an option,
 * and the short helpers at the end look up the group with Grp and pass it to BindCheck, BindRadio,
 * BindStep or BindScroll. Ids and option names are looked up as strings, so a tidied spelling of
 * grapic or btn_Rihgt would name something else. HideRow25 takes away rows that are not to show.
 */
using System.Globalization;

namespace Velquor.Core;

// Which control stands for which option. A layout shows only those that do something; the others are kept in the file all the same.
public sealed partial class CUIQuenbyHelper25
{
    /// <summary>Hides a control with the texts beside it.</summary>
    public static void HideRow25(CQ7UIBase? group, string id)
    {
        // Without the group or the control nothing happens, so a layout that lacks the row needs
        // no check by the caller.
        if (group?.GetChildByID(id) is not { m_rcRegion: var row } control)
            return;
        control.SetVisible(false);
        foreach (var text in group.m_Children.OfType<CQ7UIString>())
        {
            // A text belongs to the row when its vertical middle lies within the control, edges
            // included. For a control from 100 to 116, a text from 98 to 115 has its middle at 106
            // and is hidden; one from 118 to 134 has it at 126 and stays. The horizontal place
            // does not count, so a text in another column at that height goes too.
            if ((text.m_rcRegion.top + text.m_rcRegion.bottom) / 2 is var middle && middle >= row.top && middle <= row.bottom)
                text.SetVisible(false);
        }
    }

    private void BuildBindings()
    {
        BindGame();
        BindPicture();
        BindSound();
        BindPets();
        BindStatusBar();
        BindFonts();
        BindNarration();
    }

    private void BindGame()
    {
        Check("game", "btn_state_quenby", "UserOption/Quenby");
        Check("game", "btn_state_quest", "UserOption/Quest");
        Check("game", "btn_state_trade", "TradeState/Use");
        Check("game", "btn_state_whisper", "UserOption/Whisper");
        Check("game", "btn_state_cpu", "CpuCore/Use");
        Check("game", "btn_state_party", "UserOption/Party");
        Check("game", "btn_state_chat", "UserOption/HideChat");
        Check("game", "btn_state_infomation", "UserOption/HideInfo");
        Check("game", "btn_state_minimenu", "UserOption/HideMineMenu");
        Check("game", "btn_state_input", "UserOption/Input");
        Scroll("game", "scroll_buff_line", "UserOption/BufferLine", "txt_BuffLine");
        // The option counts in hundredths: 80 reads "0.8 / 1.0". The invariant culture keeps the
        // decimal point where Turkish would write a comma.
        Scroll("game", "scroll_scale_rate", "UIScale/Scale", "txt_ScaleRate", scale => string.Create(CultureInfo.InvariantCulture, $"{scale / 100f:F1} / 1.0"));
        HideRow25(Grp("game"), "btn_state_cpu");

        Check("game2", "Btn_MyHighScore", "UserOption/UseMyHighScore");
        Step("game2", "btn_score_fontsize_down", "btn_score_fontsize_up", "txt_score_fontsize", "UserOption/MyHighScoreFonstSize");
        Check("game2", "btn_score_fontbold", "UserOption/MyHighScoreFonsBold");
        Step("game2", "btn_targettype_down", "btn_targettype_up", "txt_targettype_num", "Symbol/TargetSymbolType");
        Check("game2", "Btn_Add_trade_dis", "UserOption/AddTardeDispaly");

        // Both buttons share one option, and each stands for the value at the end of its call: 0
        // for the first, 1 for the second.
        Radio("language", "btn_state_lang_usa", "Language/LanguageSelect", 0);
        Radio("language", "btn_state_lang_turkey", "Language/LanguageSelect", 1);
    }

    private void BindPicture()
    {
        Scroll("grapic", "scroll_sight", "ViewPort/Distance");
        // A value above COption25.MostFrames is shown in words instead of as a number. The 120 in
        // those words is plain text, so it has to be changed by hand together with that constant.
        Scroll("grapic", "scroll_frame", "Frame/SecPerFrame", "txt_FrameRate",
            static frames => frames > COption25.MostFrames ? Q7Lang.L("over 120", "120 üstü") : frames.ToString(CultureInfo.InvariantCulture));
        Check("grapic", "btn_state_weaponeffect", "WeaponEffect/EffectVisible");
        Check("grapic", "btn_state_windowmode", "Screen/WindowMode");
        Check("grapic", "btn_state_movie", "Movie/MovieVisible");
        HideRow25(Grp("grapic"), "btn_state_movie");

        Check("effect", "btn_mopballoon", "MopBalloon/BalloonVisible");
        Check("effect", "btn_zoom_lock", "Zoom/Use");
        Check("effect", "btn_fx_earthquake", "EarthQuake/Use");
        Check("effect", "btn_local_effect", "LocalEffect/EffectVisible");
        Check("effect", "btn_fxnpc_view", "NpcFx/Use");
        Check("effect", "btn_target_fx", "TargetFx/Use");
        Scroll("effect", "scroll_mouse_roate", "Mouse/RoateSpeed", "text_speed");
        // The first two rows are bound above and hidden all the same; btn_keyboard_tip gets no
        // binding in this method and is just hidden.
        foreach (var row in (ReadOnlySpan<string>)["btn_mopballoon", "btn_zoom_lock", "btn_keyboard_tip"])
            HideRow25(Grp("effect"), row);
    }

    private void BindSound()
    {
        Check("sound", "btn_state_bgm", "Sound/Bgm");
        Check("sound", "btn_state_effectsound", "Sound/Effect");
        // These two ids begin with btn_, but they are bound as scroll bars; the switches for the
        // same sounds are the ids without _vol.
        Scroll("sound", "btn_state_bgm_vol", "Sound/BGMVolume");
        Scroll("sound", "btn_state_effectsound_vol", "Sound/EffectVolume");
    }

    private void BindPets()
    {
        Scroll("pet", "scroll_pet_alpha", "PetOption/PetAlpha");
        Check("pet", "btn_pet_balloon", "PetOption/PetBalloon");
        // This control lies in the group Looting, although its option belongs to PetOption like
        // the two above.
        Check("Looting", "btn_pet_count_loot", "PetOption/PetCountLoot");
    }

    private void BindStatusBar()
    {
        Check("subhp", "btn_onoff", "SubHpBar/ViewOnOff");
        Check("subhp", "btn_lock", "SubHpBar/PosLock");
        Check("subhp", "btn_tooltip", "SubHpBar/ToolTipOnOff");
        Check("subhp", "btn_mainhponoff", "SubHpBar/MainHpbar");
        // The option comes from another section than its neighbours, so the group of a control
        // does not tell where its value is kept.
        Check("subhp", "btn_commander_lock", "CommanderHotKey/bComSkillLock");
        Radio("subhp", "btn_Left", "SubHpBar/Vertical", 0);
        Radio("subhp", "btn_Rihgt", "SubHpBar/Vertical", 1);
    }

    private void BindFonts()
    {
        Sizes("btn_id_min", "btn_id_mid", "btn_id_max", "UserOption/IdHeight");
        Check("font", "btn_id_bold", "UserOption/IdBold");
        Sizes("btn_clan_min", "btn_clan_mid", "btn_clan_max", "UserOption/ClanHeight");
        Check("font", "btn_clan_bold", "UserOption/ClanBold");
        Step("font", "btn_tool_down", "btn_tool_up", "str_tool_size", "UserOption/ToolTipHeight");
        Check("font", "btn_tool_bold", "UserOption/ToolTipBold");
        Check("font", "btn_tool_back", "UserOption/ToolTipBack");
        Step("font2", "btn_chatsizedown", "btn_chatsizeup", "chatsize", "UserOption/ChatFontSize");
        Step("font2", "btn_msgsizedown", "btn_msgsizeup", "msgsize", "UserOption/MsgFontSize");
        Step("font2", "btn_whispersizedown", "btn_whispersizeup", "whispersize", "UserOption/WhisperFontSize");

        // Binds three buttons to one option as small 0, middle 1 and large 2. The order of the
        // arguments therefore decides which number is stored.
        void Sizes(string small, string middle, string large, string option)
        {
            Radio("font", small, option, 0);
            Radio("font", middle, option, 1);
            Radio("font", large, option, 2);
        }
    }

    private void BindNarration()
    {
        Check("narration", "btn_system", "Narration/UseSystem");
        Check("narration", "btn_killcount", "Narration/UseChain");
        // Clamping keeps the lookup inside the list: -1 shows the first name, and a number past
        // the end shows the last. It changes the label's text, not the option. The list needs at
        // least one name, because Math.Clamp throws when its upper bound is below the lower one.
        Step("narration", "btn_left", "btn_right", "str_state", "Narration/Narration_Type", voice => s_NarrationTypes[Math.Clamp(voice, 0, s_NarrationTypes.Length - 1)]);
        Scroll("narration", "scr_system", "Narration/SystemSound");
        Scroll("narration", "scr_killcount", "Narration/ChainSound");
    }

    private void Check(string group, string id, string option) => BindCheck(Grp(group), id, option);

    private void Radio(string group, string id, string option, int value) => BindRadio(Grp(group), id, option, value);

    /// <summary>
    /// The button that lowers the value comes before the one that raises it; both are strings, so
    /// the compiler does not notice a swap.
    /// </summary>
    private void Step(string group, string down, string up, string label, string option, Func<int, string>? fmt = null) =>
        BindStep(Grp(group), down, up, label, option, fmt);

    /// <summary>
    /// The label may be left out, as the volume bars do. A fmt turns the number into the label's
    /// text, so it is of use just together with a label.
    /// </summary>
    private void Scroll(string group, string id, string option, string? label = null, Func<int, string>? fmt = null) =>
        BindScroll(Grp(group), id, option, label, fmt);
}
