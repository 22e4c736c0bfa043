/*
 * Plays macros, the command list and a change of language on a running client, and judges them by
 * the packets, chat lines and windows that follow. Most macros are written straight into
 * COffline2622Macro.Lines and run by index; one goes the whole way from the setup window through
 * Macro.Ini and a restart to its key. SentBy gives what an action sends as hex, with a space
 * between packets.
 */
using static Velquor.Tests.Practice.Pupil;

namespace Velquor.Tests.Practice;

public sealed class CommandAndMacroTests
{
    [Fact]
    public void A_macro_is_written_kept_and_sent_by_its_key_without_turning_the_page()
    {
        using var client = new WholeClient(new ClientSetup { Files = { ["Macro.Ini"] = "[Other]\nKept=1\n" } }).Start();
        client.EnterWorld();
        client.Say("/macro");
        COffline2622Macro.s_pList!.SetPos(20, 200);
        client.Click("str3");
        client.Click("edit3");
        client.Type("Çay hazır");
        client.Click("str5"); // the window is open already, with what was typed
        client.Picture("skillbar/macros");
        client.Click("btn_ok");
        // The file held another section before, so saving a macro has to leave foreign lines in
        // place.
        Assert.Contains("Kept=1", client.Read("Macro.Ini"));

        client.Restart();
        client.EnterWorld();
        client.Hold(Key.LeftAlt);
        // F4 runs row 3, as the keys count from 1 and the rows from 0. Without Alt the same key
        // turns the bar to page 3, hence the check of the page below.
        client.Strike(Key.F4);
        client.LetGo(Key.LeftAlt);
        client.Until(() => client.ChatLines.Any(line => line.EndsWith("Çay hazır", StringComparison.Ordinal)));
        Assert.Equal(0, Main.m_pUIHotKeyDlg.m_iCurPage);

        (string Line, string Sent)[] macros =
            [("/town", "4800"), ("@A  b ", "3501010041 1002010062"), ("@A", "3501010041"), ("#a", "1003010061"), ("!a", "1005010061"), ("@", "1001010040"), (" ", "")];
        foreach (var (line, sent) in macros)
        {
            COffline2622Macro.Lines[0] = line;
            Assert.Equal(sent, client.SentBy(() => COffline2622Macro.Run(0)));
        }
    }

    [Fact]
    public void A_macro_goes_on_in_the_other_language()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        COffline2622Macro.Load();
        foreach (var language in (int[])[0, 1])
        {
            Q7Lang.SetLanguage(language);
            client.Step();
            foreach (var line in (string[])["/town", "/kasaba"])
            {
                COffline2622Macro.Lines[0] = line;
                Assert.Equal((line, "4800"), (line, client.SentBy(() => COffline2622Macro.Run(0))));
            }
            foreach (var line in (string[])["/sit", "/otur"])
            {
                // The command toggles, so each word is measured against the state before it: /sit
                // seats him, /otur lets him rise, and the next language starts from where this one
                // did.
                var sat = CGameBase.s_pPlayer!.m_bSitDown;
                COffline2622Macro.Lines[0] = line;
                COffline2622Macro.Run(0);
                client.Wait(2);
                Assert.Equal((line, !sat), (line, CGameBase.s_pPlayer.m_bSitDown));
            }
        }
    }

    [Fact]
    public void The_command_bar_opens_the_list_whose_commands_run_by_key()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var list = Main.m_pUICmdList;
        Main.m_pUICmd.SetVisible(true);
        Main.m_pUITaskbar25!.SetVisible(false);
        client.Click(Main.m_pUICmd.GetChildByID("btn_option")!);
        list.CreateCategoryList();
        Assert.Equal((8, 12), (list.m_pList_CmdCat!.GetCount(), list.m_pList_Cmds!.GetCount()));

        // The first command of another category is not the whisper.
        Strike(Key.DownArrow, Key.Tab, Key.DownArrow, Key.Enter);
        Assert.Equal((4, false), (list.m_pList_Cmds.GetCount(), Main.m_pUICmdEdit.m_bVisible));
        Strike(Key.Tab, Key.UpArrow, Key.UpArrow, Key.Tab, Key.UpArrow, Key.Enter);
        client.Type("Odo");
        client.Picture("skillbar/commands");
        // The name goes out as its length, 0300 for three with the low byte first, and then
        // 4F646F, the letters of Odo.
        Assert.Contains("350103004F646F", client.SentBy(() => client.Click(Main.m_pUICmdEdit.GetChildByID("btn_ok")!)));
        list.ExecuteCommand(UICmdListDef.CMD_WHISPER);
        client.Type("Ada");
        Assert.Contains("35010300416461", client.SentBy(() => client.Strike(Key.Enter)));
        // The Enter that confirms the name must be used up by that window and not start the chat
        // as well.
        Assert.False(Main.m_pUICmdEdit.m_bVisible || Main.m_pUIChatDlg.IsChatMode());

        Assert.True(list.UpdateCommandList(CUICmdList.CMD_LIST_CAT_GM));
        Assert.Equal(0, list.m_pList_Cmds.GetCount());
        client.Click(list.GetChildByID("btn_cancel")!);
        client.Until(() => !list.m_bVisible);

        void Strike(params Key[] keys) => Array.ForEach(keys, key => client.Strike(key));
    }

    [Fact]
    public void In_another_language_commands_skills_and_what_the_code_wrote_have_its_words()
    {
        using var pupil = new Pupil();
        var (client, list) = (pupil.Client, Main.m_pUICmdList);
        Assert.Equal("Rise here", Main.m_pUIDead.m_pTextAlive!.m_szString);
        var tip = SkillBarPlay.Bar.m_pMyHotkey[0, 0]!.pUIIcon!.m_szToolTip;
        Gallery.Speak(client, "TR");
        client.Step(2);
        Assert.Equal("Burada diril", Main.m_pUIDead.m_pTextAlive.m_szString);
        Assert.NotEqual(tip, SkillBarPlay.Bar.m_pMyHotkey[0, 0]!.pUIIcon!.m_szToolTip);

        // In the list as it opens, the number of a command is also its row, so CMD_EXIT serves for
        // the text here and for the call below.
        list.m_pList_Cmds!.GetString(UICmdListDef.CMD_EXIT, out var exit);
        Assert.Equal("çık", Q7Lang.Plain(exit));
        list.ExecuteCommand(UICmdListDef.CMD_EXIT);
        Assert.True(Main.m_pUIExitMenu.m_bVisible);
    }
}
