/*
 * Runs one test over five weapons, each paired in Finds with a monster, a strike effect and the
 * class that plays it. Each run starts its own Field with the weapon among the character's items.
 * The checks go from the server's drop table to the client: first the weapon's own effect in the
 * right hand, then the one that a strike on a spawned crab sets off.
 */
namespace Velquor.Tests.Practice;

/// <summary>Weapons with fire, ice, lightning or poison on them are rare, and look it.</summary>
public sealed class ElementalFindTests
{
    private const uint Axe = 310003902, Boathook = 210003901, Tooth = 110003903, Club = 410003904, Pole = 180003905;

    private const short OldBoar = 114, OldPike = 108, Eel = 107;

    // Who leaves it, the effect of its strikes, and who can use it
    public static TheoryData<uint, short, int, ushort> Finds => new()
    {
        { Axe, OldBoar, GameDef.FXID_SWORD_FIRE_TARGET, Field.Warrior }, { Boathook, OldPike, GameDef.FXID_SWORD_ICE_TARGET, Field.Warrior },
        { Tooth, Eel, GameDef.FXID_SWORD_LIGHTNING_TARGET, Field.Rogue }, { Club, Field.Toad, GameDef.FXID_SWORD_POISON_TARGET, Field.Priest },
        { Pole, Field.Wisp, GameDef.FXID_SWORD_FIRE_TARGET, Field.Wizard },
    };

    [Theory]
    [MemberData(nameof(Finds))]
    public void A_monster_leaves_it_and_it_glows_and_shows_where_it_strikes(uint weapon, short monster, int strike, ushort job)
    {
        using var field = new Field(job, "EN", (6, weapon, 1), (8, 0, 0));
        Assert.True(field.World.Realm.Breeds[monster].Drops.ContainsKey(weapon));
        CGameProcedure.s_pEng!.ViewPointChange(GameEngDef.VP_BACKWARD);
        field.Client.Wait(1);
        field.Client.Picture($"finds/{weapon}");
        Assert.NotNull(Field.Me.Plug(GameDef.PLUG_POS_RIGHTHAND)!.m_pFXMainBundle);
        var crab = field.Spawn(Field.Crab, 1.5f);
        field.Client.Strike(Key.Z);
        field.Client.Strike(Key.R);
        // Only the effect of this row ends the wait, so a strike with another element would not
        // pass.
        field.Client.Until(() => Field.Playing(strike).Count > 0);
        field.Client.Picture($"finds/{weapon}-strikes");
    }
}
