/*
 * Checks which files, materials and effects a character ends up with after items, costumes, clan
 * signs and transformations are put on or taken off. Tests put things on through Wear or the
 * setters and read back file names with Parts, while SeenModel tells what reached the drawing. The
 * own character has two models, one for the world and one for the inventory, and both have to
 * follow. Rows planted in the tables have to be there before the items are worn.
 */
using static Velquor.Core.GameDef;
using static Velquor.Tests.Practice.Arena;

namespace Velquor.Tests.Practice;

/// <summary>Equipment, costumes, capes and glows.</summary>
public sealed class CharacterLooksTests : IDisposable
{
    private const uint Wings = 810100000;

    private readonly Arena _arena = new();

    public void Dispose() => _arena.Dispose();

    [Fact]
    public void Another_player_is_built_from_items_face_and_hair()
    {
        var player = new CPlayerOther();
        var full = Item(Sword).siMaxDurability;
        // There are no looks for race 99, so Init refuses instead of building half a character.
        Assert.False(player.Init(99, 0, 0, new uint[8], new int[8], null));
        // The last list holds durabilities by slot: 0 for the armour, half for the sword and
        // plenty for the shield. They bring hard dust, soft dust and none. The unknown item
        // 999999000 leaves the slot bare.
        Assert.True(player.Init(Race, 3, 1, [Upper, 999999000, 0, 0, 0, 0, Sword, Shield], [0, 0, 0, 0, 0, 0, full / 2, short.MaxValue], null));

        Assert.Equal([FileOf(Upper), Bare(1), @"chr\morvish_face03.q7cpart", Bare(3), Bare(4), @"chr\morvish_hair01.q7cpart"], Parts(player.m_Chr));
        Assert.Equal((Looks.iJointRH, Looks.iJointLH2), (player.Plug(0)!.m_nJointIndex, player.Plug(1)!.m_nJointIndex));
        Assert.Equal(
            (@"misc\dust_hard.dxt", @"misc\dust_soft.dxt", null),
            (player.Part(0)!.TexOverlap()?.m_szFileName, player.Plug(0)!.TexOverlap()?.m_szFileName, player.Plug(1)!.TexOverlap()));
        Assert.Equal(FileOf(Helmet), Parts(Player(2, 0, 0, 0, 0, Helmet).m_Chr)[PART_POS_HAIR_HELMET]);
        player.Dispose();
    }

    /// <summary>
    /// Goes through the same changes on another player and on both models of the own character.
    /// </summary>
    [Fact]
    public void A_robe_hides_the_legs_and_a_missing_file_leaves_the_bare_part_on_every_model()
    {
        const uint robe = 311001000;
        Item(robe).byIsRobeType = 1;
        _arena.Client.AllowError("gone").AllowError("hair77");
        var other = Player(2, 0, 0);
        foreach (var (character, model) in new (CPlayerBase, CQ7Chr)[] { (other, other.m_Chr), (Own, Own.m_Chr), (Own, Own.m_ChrInv) })
        {
            Wear(character, robe);
            Wear(character, Lower);
            // The lower armour put on under the robe is remembered but not drawn; it appears once
            // an ordinary upper part replaces the robe.
            Assert.Equal([FileOf(robe), ""], Parts(model)[..2]);
            Wear(character, Upper);
            Assert.Equal([FileOf(Upper), FileOf(Lower)], Parts(model)[..2]);
            Wear(character, robe);
            // Emptying the legs under the robe must hold too, so that both slots are bare when the
            // robe goes.
            character.PartSet(PART_POS_LOWER, "", null, null);
            character.PartSet(PART_POS_UPPER, "", null, null);
            Assert.Equal([Bare(0), Bare(1)], Parts(model)[..2]);

            Wear(character, Upper);
            Wear(character, Helmet);
            Own.m_InfoExt.iHair = other.m_InfoExt.iHair = 77;
            character.PartSet(PART_POS_UPPER, @"Item\gone.q7cpart", Item(Upper), null);
            character.PartSet(PART_POS_HAIR_HELMET, "", null, null);
            // Neither the item's file nor hair number 77 exists, and both slots fall back to the
            // part in the looks table.
            Assert.Equal((Bare(0), Bare(5)), (Parts(model)[0], Parts(model)[5]));
        }
    }

    [Fact]
    public void A_weapon_keeps_its_size_when_put_on_again_and_a_transformation_keeps_its_own_looks()
    {
        Own.m_Chr.SetMax(1, 2.7f, 1);
        // Putting on the same sword three times would show a scale that is applied on top of the
        // last one.
        for (var i = 0; i < 3; i++)
            Own.PlugSet(PLUG_POS_RIGHTHAND, FileOf(Sword), Item(Sword), null);
        Assert.Equal(1.5f, Own.Plug(0)!.m_vScale.y, .001f);
        Assert.Equal(1.5f, Own.m_ChrInv.Plug(0)!.m_vScale.y, .001f);

        Own.m_iOfflineTransformSkill = 1;
        Wear(Own, Upper);
        Wear(Own, Dagger);
        // During a transformation the new items leave the figure alone: the body stays bare and
        // the hand keeps the sword from before.
        Assert.Equal((Bare(0), FileOf(Sword)), (Parts(Own.m_Chr)[0], Own.Plug(0)!.m_szFileName));
        // With this flag the transformed figure shows equipment again, so the dagger is taken up.
        Own.m_bOfflineTransformUpc = true;
        Wear(Own, Dagger);
        Assert.Equal(ITEM_CLASS_DAGGER, Own.ItemClass_RightHand());

        Own.Release();
        Assert.Equal((0, ITEM_CLASS_UNKNOWN), (Own.m_iOfflineTransformSkill, Own.ItemClass_RightHand()));
        // Release empties the slots but keeps their number, so the model can be dressed again.
        Assert.Equal((6, 4), (Own.m_Chr.PartCount(), Own.m_Chr.PlugCount()));
    }

    [Fact]
    public void A_costume_lies_over_the_equipment_and_gives_it_back()
    {
        const uint set = 500000000, helmet = 501000000, glove = 502000000;
        Costume(set, 105, Item(321002000).dwIDResrc);
        Costume(set + 1000, 106, 12340560); // Has no file
        Costume(helmet, 107, Item(323002000).dwIDResrc);
        Costume(glove, 100, 123456789);
        Wear(Own, Lower);
        // The position in the list is the costume slot: the helmet goes to 1 and the set to 4.
        Own.OfflineCospreSetAll([0, helmet, 0, 0, set]);
        Wear(Own, Upper);
        // The Upper went on under the costume and stays hidden, while the legs show the worn
        // Lower. This looks at the inventory model and the next check at the one in the world.
        Assert.Equal([FileOf(321002000), FileOf(Lower)], Parts(Own.m_ChrInv)[..2]);
        Assert.Equal(FileOf(323002000), Parts(Own.m_Chr)[5]);
        Own.DurabilitySet(ITEM_SLOT_UPPER, 0);
        // Broken armour puts no dust on the costume above it. The durability is kept, and the dust
        // shows once the costume is off.
        Assert.Null(Own.Part(0)!.TexOverlap());

        Own.OfflineHairColorSet(0xFF0000);
        CPlayerBase.s_OfflineCosViewOff.Add("btn_helmetview");
        Own.OfflineCospreSet(PlayerBaseDef.OFFLINE_COSP_BREAST, 0);
        // Switching the helmet's view off brings back the hair, although the costume helmet is
        // still worn.
        Assert.Equal((FileOf(Upper), @"chr\morvish_hair00.q7cpart"), (Parts(Own.m_Chr)[0], Parts(Own.m_Chr)[5]));
        Assert.Equal(@"misc\dust_hard.dxt", Own.Part(0)!.TexOverlap()?.m_szFileName);
        Assert.Equal(new __ColorValue(0, 0, 1, 1), Own.m_ChrInv.Part(5)!.m_Mtl.Diffuse);

        // The resource number 123456789 is cut into 12, 3456, 78 and 9 for the name. An item that
        // is no glove has no such file.
        Assert.Equal(@"Chr\12_3456_78_9_1.q7fxplug", COfflineCosChrs.GloveFXFile(glove, 1, 1));
        Assert.Equal(@"Chr\12_3456_78_9_2_1.q7fxplug", COfflineCosChrs.GloveFXFile(glove, 2, 14));
        Assert.Null(COfflineCosChrs.GloveFXFile(set, 1, 1));
    }

    [Fact]
    public void Wings_follow_their_joint_unless_hidden()
    {
        Own.OfflineCospreSet(PlayerBaseDef.OFFLINE_COSP_FAIRY, Wings);
        var (wings, seen) = (Own.m_OfflineCosChrs.Chr(COfflineCosChrs.Wings)!, new SeenModel());
        wings.m_pVisual = seen;
        Own.ActionMove(PSM_WALK);
        _arena.Run(1);
        Own.JointPosGet(3, out var back);
        // One second of walking poses the wings in each of the 30 frames and leaves them exactly
        // on joint 3.
        Assert.Equal((30, 0), (seen.Poses, MathF.Round((wings.m_Matrix.Pos() - back).Magnitude(), 3)));
        Own.OfflineCospreSet(PlayerBaseDef.OFFLINE_COSP_WINGS, Wings);
        // The same item set through the other slot keeps the model that is already there.
        Assert.Same(wings, Own.m_OfflineCosChrs.Chr(COfflineCosChrs.Wings));

        Own.m_fOfflineStealthAlpha = .35f;
        var body = SeenModel.Of(Own);
        _arena.Frame();
        // Stealth changes the material handed to the drawing and not the one the part owns, so
        // nothing has to be restored.
        Assert.Equal((.35f, 1), (body.Upper.Diffuse.a, Own.Part(0)!.m_Mtl.Diffuse.a));
        Own.m_fOfflineStealthAlpha = 1;
        CPlayerBase.s_OfflineCosViewOff.Add("btn_WingPreView_2");
        _arena.Frame();
        // Two more frames have run, one in stealth and one with the view switched off, and neither
        // posed the wings.
        Assert.Equal(30, seen.Poses);
        // The switch concerns the own character; other players' wings stay visible.
        Assert.True(CPlayerBase.OfflineCosChrShown(COfflineCosChrs.Wings, own: false));
    }

    [Fact]
    public void The_gold_shell_replaces_the_armour_of_its_class_while_it_is_on()
    {
        var gold = Item(321002000).Clone();
        // The clone gets its new id within the index, so the original row keeps its own.
        CGameBase.s_pTbl_Items_Basic.m_Datas[gold.dwID = 507001000] = gold;
        Own.m_InfoBase.eClass = 101;
        COffline2622GoldShell.Set(true);
        Wear(Own, Upper);
        Wear(Own, Lower);
        Assert.Equal([FileOf(321002000), FileOf(Lower)], Parts(Own.m_Chr)[..2]);
        COffline2622GoldShell.Reset();
        // The Upper is put on again after the reset, so that its file is chosen anew without the
        // shell.
        Wear(Own, Upper);
        Assert.Equal(FileOf(Upper), Parts(Own.m_Chr)[0]);
    }

    [Fact]
    public void Cape_and_armband_follow_the_clan()
    {
        var player = Player(2, 0, 0);
        var cape = player.Plug(PLUG_POS_BACK)!;
        player.KnightsInfoSet(7, "Herons", 4, 0);
        // The grade, 4, ends the file name; the flag set next takes its place and gives 1.
        Assert.Equal(@"item\clanaddon_002_4.q7cplug", player.Plug(PLUG_POS_KNIGHTS_GRADE)!.m_szFileName);
        player.m_iOfflineKnightsFlag = 3;
        player.OfflineArmbandApply();
        Assert.Equal(@"item\clanaddon_002_1.q7cplug", player.Plug(PLUG_POS_KNIGHTS_GRADE)!.m_szFileName);

        CPlayerBase.s_OfflineClanPaint[7] = CPlayerBase.OfflinePaint(0, 0, 1);
        // A cape's last two digits are its colour: 7 gives 07, 20203 gives 03 and 401 gives 01.
        var capes = new[] { (7, "002", "07", "01", 2), (20203, "102", "03", "02", 1), (401, "202", "01", "04", 1) };
        foreach (var (number, plug, color, pattern, mode) in capes)
        {
            player.m_iOfflineCape = number;
            player.OfflineCapeApply();
            Assert.EndsWith(
                $@"paint=FF000001 plug=item\cloak_{plug}.q7cplug tex=item\cloak_c_{color}.dxt pattern=item\cloak_m_{pattern}.dxt",
                player.OfflineCapeText());
            Assert.Equal(mode, cape.m_iOfflineOverlapMode);
        }
        // None of the capes above sets 9, so the value would be lost if the same cape were built a
        // second time.
        cape.m_iOfflineOverlapMode = 9;
        player.OfflineCapeApply();
        Assert.Equal(9, cape.m_iOfflineOverlapMode); // Not built again

        player.KnightsInfoSet(0, "", 0, 0);
        player.OfflineCapeApply();
        Assert.Equal(("", "", null), (cape.m_szFileName, player.Plug(PLUG_POS_KNIGHTS_GRADE)!.m_szFileName, player.m_pClanFont));
    }

    [Fact]
    public void A_weapon_glows_from_its_grade_on()
    {
        // Plants effect rows whose file names repeat their ids, so that a result tells which row
        // was chosen.
        foreach (var id in new uint[] { 12001, 12011, 500, 600, 620 })
            CGameBase.s_pTbl_FXSource.m_Datas[id] = new __TABLE_FX { dwID = id, szFN = $"{id}.fxb" };
        static __TABLE_ITEM_EXT Unique(uint id, int grade, uint effect) =>
            new() { dwID = id, byMagicOrRare = 4, szHeader = $"Ember (+{grade}) ", dwIDK0 = effect, byDamageFire = 1 };
        static string Glow(__TABLE_ITEM_BASIC basic, __TABLE_ITEM_EXT ext) => CPlayerBase.GlowOf25(basic, ext, out var glow) ? glow.szMain : "";
        var (sword, late) = (Item(Sword), new __TABLE_ITEM_BASIC { dwID = 119102000 });
        // Row 110 lends its effect to extension 108, which has none itself. For 208 there is no
        // such loan, and the glow falls back to fire, 12001.
        CGameBase.s_pTbl_Items_Exts[sword.byExtIndex].m_Datas[110] = Unique(110, 10, 500);

        Assert.Equal("", Glow(sword, new() { dwID = 17, byMagicOrRare = 1, byDamageIce = 9 }));
        Assert.Equal("12011.fxb", Glow(sword, new() { dwID = 20, byMagicOrRare = 1, byDamageIce = 9 }));
        // The item 119102000 begins to glow at grade 7, the sword already at 6.
        Assert.Equal(("", "500.fxb", "500.fxb"), (Glow(late, Unique(6, 6, 500)), Glow(late, Unique(7, 7, 500)), Glow(sword, Unique(6, 6, 500))));
        Assert.Equal(("500.fxb", "12001.fxb"), (Glow(sword, Unique(108, 8, 0)), Glow(sword, Unique(208, 8, 0))));
        // The effect 600_000 leads to the rows from 600 on, and the stronger of the two elements
        // picks 620.
        Assert.Equal("620.fxb", Glow(new() { byClass = 110, dwEffectID2 = 600_000 }, new() { dwIDK0 = 1, byDamageThuner = 2, byDamageIce = 1 }));
        Assert.Null(CPlayerBase.ElementHitEffect(new() { byDamageFire = 63 }));
        // Damage of 63 shows nothing and 64 does; between equals, poison goes before lightning.
        Assert.Equal(FXID_SWORD_POISON_TARGET, CPlayerBase.ElementHitEffect(new() { byDamageThuner = 64, byDamagePoison = 64 }));
    }

    [Fact]
    public void Reborn_armour_shines_only_while_it_is_drawn()
    {
        var (seen, before) = (SeenModel.Of(Own), Own.Part(0)!.m_Mtl);
        // The extension goes straight into the slot, since the shine depends on the row and not on
        // the item's file.
        var reborn = Own.m_pItemPartExts[0] = new __TABLE_ITEM_EXT { byMagicOrRare = 11, dwEffectID1 = 8 };
        _arena.Frame();
        // The shine is in the drawn material, while the part's own stays as it was.
        Assert.Equal((new __ColorValue(1, 1, 1, 1), before), (seen.Upper.Emissive, Own.Part(0)!.m_Mtl));

        reborn.dwEffectID1 = 15;
        // Effect 15 pulses: the glow sinks to 0 and is back at 2 within 1.6 seconds, with the
        // ambient light doubled at that point.
        _arena.Until(() => seen.Upper.Emissive.r == 0, atMost: 5.5f);
        _arena.Until(() => seen.Upper.Emissive.r == 2, atMost: 1.6f);
        Assert.Equal((2.3f, before.Ambient.r * 2, before), (seen.Upper.Emissive.a, seen.Upper.Ambient.r, Own.Part(0)!.m_Mtl));
    }

    private static string Bare(int slot) => Looks.szPartFNs[slot].ToLowerInvariant();

    /// <summary>
    /// A part without skins counts as empty, whatever file name it still carries, so hidden legs
    /// give "".
    /// </summary>
    private static string[] Parts(CQ7Chr model) => [.. model.m_Parts.Select(part => part.Skins() == null ? "" : part.m_szFileName)];

    /// <summary>
    /// Writes into the shared table and replaces a row that has the same id.
    /// </summary>
    private static void Costume(uint id, byte attachPoint, uint resource) =>
        CGameBase.s_pTbl_Items_Basic.m_Datas[id] = new __TABLE_ITEM_BASIC { dwID = id, byAttachPoint = attachPoint, dwIDResrc = resource };
}
