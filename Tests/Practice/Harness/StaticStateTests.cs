/*
 * Tests what is left in static fields when a client, a character or a session ends. The first test
 * plays a whole client, disposes it and compares the fields that still hold something with those
 * of a second, unplayed copy of the assemblies. The others set a few fields by hand, run one reset
 * and look at what it cleared and what it kept.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.Loader;
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

public sealed class StaticStateTests
{
    private const BindingFlags OwnStatics = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Assembly[] s_ours =
        [typeof(Log).Assembly, typeof(TablePackage).Assembly, typeof(CQ7Base).Assembly, typeof(TessunGame).Assembly, typeof(MobilKatman).Assembly];

    [Fact]
    public void A_client_that_has_ended_leaves_no_hook_and_none_of_its_objects_behind()
    {
        // The block ends before the fields are read, as only Dispose ends the client.
        using (var client = new WholeClient().Start())
        {
            client.EnterWorld();
            client.Draw();
        }
        // What the unplayed copy holds too comes from initializers and is no leftover. The two
        // sides have different Type objects, so they are compared as texts.
        var left = Held(s_ours).Except(Held(Unused())).ToArray();
        Assert.True(left.Length == 0, "No method with [Reset] takes these back:\n" + string.Join('\n', left));
    }

    [Fact]
    public void The_next_character_inherits_nothing_and_the_account_stays()
    {
        using var client = new WholeClient().Start();
        client.ReachCharacterSelect("Tilda");
        CQ7UIBase.s_bWaitFromServer = true;
        CQ7UIWndBase.s_sSelectedIconInfo.pItemSelect = new __IconItemSkill();

        StaticState.End(Lifetime.Character);
        Assert.Equal((false, null), (CQ7UIBase.s_bWaitFromServer, CQ7UIWndBase.s_sSelectedIconInfo.pItemSelect));
        Assert.Equal(WholeClient.Account, CGameProcedure.s_szAccount);
        // A frame must still play after the reset.
        client.Step();
    }

    [Fact]
    public void A_window_that_cannot_be_released_is_logged_by_its_name_and_all_else_is_forgotten()
    {
        // The null makes the reset of the bars fail; the two values after it show that the rest is
        // reset all the same.
        COffline2622HotkeyBar.s_Bars.Add(null!);
        COffline2622ChatRoom.CurrentRoom = 7;
        CUIMerchant.s_bTC25 = true;
        using var log = new LogLines(LogLevel.warn);
        CGameProcMain.SessionReset25();
        // The list is static, so the null would otherwise stay for later tests.
        COffline2622HotkeyBar.s_Bars.Clear();
        Assert.Equal((0, false), (COffline2622ChatRoom.CurrentRoom, CUIMerchant.s_bTC25));
        Assert.StartsWith("warn [ui] HotkeyBar reset: ", Assert.Single(log, line => line.StartsWith("warn", StringComparison.Ordinal)));
    }

    // A second copy of our code, whose static state is as at the start of a process.
    private static Assembly[] Unused()
    {
        var context = new AssemblyLoadContext("unused");
        // The array loads all of them before any type is looked at, so that their references to
        // each other are met within this context.
        return [.. s_ours.Select(assembly => context.LoadFromAssemblyPath(assembly.Location))];
    }

    // The static fields that hold a hook, an object of the game or one of the engine
    private static string[] Held(Assembly[] assemblies)
    {
        var types = assemblies.SelectMany(assembly => assembly.GetTypes())
            .Where(type => !type.ContainsGenericParameters && !type.IsDefined(typeof(CompilerGeneratedAttribute)) && !type.Name.StartsWith('<'))
            .ToArray();
        // Initializers run first on both sides, or a field could differ only because its type was
        // not yet used.
        foreach (var type in types)
            RuntimeHelpers.RunClassConstructor(type.TypeHandle);
        // A readonly field cannot be set back, so it is left out, whatever its object contains.
        return
        [
            .. from type in types
               from field in type.GetFields(OwnStatics)
               where !field.IsInitOnly && !field.IsLiteral && IsHookOrObject(field.FieldType) && field.GetValue(null) != null
               select $"{type.Name}.{field.Name}",
        ];
    }

    /// <summary>
    /// Climbs the base types until one matches or none is left: an Action reaches Delegate, a
    /// string ends at null and does not count. CQ7Base is compared by name because the second copy
    /// has its own type of that name.
    /// </summary>
    private static bool IsHookOrObject(Type? type) =>
        type != null && (type.IsInterface || type == typeof(Delegate) || type == typeof(EngineObject)
            || type.Name == nameof(CQ7Base) || IsHookOrObject(type.BaseType));
}
