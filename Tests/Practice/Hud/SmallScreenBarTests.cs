/*
 * Checks the texts and fill ratios that MobilGuncelle25 writes into small-screen controls. A test
 * loads a window from its layout through Loaded, hangs the extra controls in it with Added, sets
 * values through the player's record or the window's update methods, and then calls
 * MobilGuncelle25 to have them written. The Field behind the tests holds the world and the player;
 * xUnit makes a new instance of the class for every test, so values set in one do not reach the
 * next.
 */
namespace Velquor.Tests.Practice;

/// <summary>What the bars and the status page write into the controls that only designs for small screens have.</summary>
public sealed class SmallScreenBarTests : IDisposable
{
    private readonly Field _field = new(Field.Warrior);

    public void Dispose() => _field.Dispose();

    [Fact]
    public void The_state_bar_takes_the_experience_over()
    {
        var bar = Loaded(new CUIStateBar(), "re_hpbar");
        var (growth, text) = (Added<CQ7UIProgress>(bar, "mobil_exp"), Added<CQ7UIString>(bar, "mobil_exp_yazi"));
        (Field.Me.m_InfoExt.iExp, Field.Me.m_InfoExt.iExpNext) = (455, 1000);
        bar.Attach25(null, new CUIHudPart25());
        bar.UpdateLevelID25(20, "Tilda");
        bar.MobilGuncelle25();
        // The repeated call has no new value to show and must leave the text and the fill as they
        // were.
        bar.MobilGuncelle25();
        // 455 of 1000 is 45.5 per cent, written with the sign in front, a comma and two decimals.
        Assert.Equal(("EXP %45,50", "<color=#F3D58F>Lv.20</color> Tilda"), (text.m_szString, bar.m_pText_LevelID25!.m_szString));
        Assert.Equal(0.455f, growth.Ratio25, 0.002f);
    }

    [Fact]
    public void The_target_bar_tells_per_cent_and_offers_the_loot_of_a_monster()
    {
        var bar = Loaded(new CUITargetBar(), "re_target_framebar");
        var (life, text) = (Added<CQ7UIProgress>(bar, "prg_hp"), Added<CQ7UIString>(bar, "txt_hp_yuzde"));
        var (whisper, loot) = (Added<CQ7UIButton>(bar, "btn_pm"), Added<CQ7UIButton>(bar, "btn_ganimet"));
        _field.Main.TargetSelect((int)_field.Spawn(Field.Boar, 8).Id, true);
        bar.UpdateHP25(130, true);
        bar.MobilGuncelle25();
        Assert.Equal(("%100", 1f, false, true), (text.m_szString, life.Ratio25, whisper.m_bVisible, loot.m_bVisible));
    }

    [Fact]
    public void The_summary_waits_between_two_writings_unless_a_value_changes()
    {
        var (page, own) = (Loaded(new CUIState(), "re_page_state"), Field.Me.m_InfoExt);
        var clan = Added<CQ7UIString>(page, "txt_klan");
        // This first writing starts the wait that the next call falls into.
        page.MobilGuncelle25();
        own.iAttack = 1200;
        own.iAttack_Delta = 0;
        own.iGuard = 80;
        own.iGuard_Delta = -3;
        // The fields were set behind the page's back, without an update method, so this call still
        // waits and keeps the old text.
        page.MobilGuncelle25();
        Assert.DoesNotContain("1,200", page.m_pText_AP!.m_szString, StringComparison.Ordinal);
        (own.iExp, own.iExpNext) = (455, 1000);
        page.UpdateAttackPoint(1200, 0);
        page.UpdateExp(455, 1000);
        Assert.DoesNotContain("1,200", page.m_pText_AP.m_szString, StringComparison.Ordinal); // all values of a frame are written at its end
        // The update calls reported changed values, which ends the wait without any time passing.
        // A delta of 0 gives no bracket, one of -3 a red one.
        page.MobilGuncelle25();
        Assert.Equal(("1,200 · 80<color=#FF4040>(-3)</color>", "-"), (Q7Lang.Plain(page.m_pText_AP.m_szString), clan.m_szString));
        Assert.Equal("%45,50", page.m_pText_Exp!.m_szString);
    }

    private static T Loaded<T>(T window, string layout) where T : CQ7UIBase => window.From($@"UI\{layout}.uif");

    private static T Added<T>(CQ7UIBase window, string id) where T : CQ7UIBase, new()
    {
        var control = new T();
        control.Init(window);
        control.m_szID = id;
        control.SetRegion(window.m_rcRegion);
        return control;
    }
}
