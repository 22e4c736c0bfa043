/*
 * Sets up a small scene in the client's static state and moves it on frame by frame, so that tests
 * can fight and dress characters without a real clock. The constructor resets the own character,
 * the camera and the frame rate; Player and Monster then place others in the registry. Run and
 * Until repeat Frame, which advances the time, ticks and renders. As the state is static, an arena
 * has to be disposed before the next one is made.
 */
using static Velquor.Core.GameDef;

namespace Velquor.Tests.Practice;

/// <summary>Characters of the practice realm before a camera, ticked and rendered as the main procedure does, at 30 frames a second.</summary>
internal sealed class Arena : IDisposable
{
    public const sbyte Race = 2;
    public const uint Dagger = 110001000, Sword = 210001000, GreatSword = 220001000, Bow = 700001000, Shield = 600004000;
    public const uint Upper = 291001000, Lower = 292001000, Helmet = 293001000;

    private readonly CGameProcMain? _main;
    /// <summary>
    /// HostClock hands out this value and Frame alone moves it, so durations depend on the number
    /// of frames and not on the speed of the machine.
    /// </summary>
    private double _time = 100;

    /// <summary>
    /// The initializer of Client has run before this body, so the tables and the own player are
    /// there to be used. The main procedure is taken out of its static field meanwhile and kept for
    /// Dispose.
    /// </summary>
    public Arena()
    {
        (_main, CGameProcedure.s_pProcMain) = (CGameProcedure.s_pProcMain, null);
        CQ7Chr.HostCreateVisual = null;
        CQ7Base.HostClock = () => _time;
        (CQ7Base.s_fSecPerFrm, CQ7Base.s_fFrmPerSec) = (1 / 30f, 30);
        CQ7Base.s_Options!.iUseShadow = 1;
        CPlayerOtherMgr.s_iMinLODDelta25 = CPlayerOtherMgr.s_iVisiblePlayers25 = CPlayerOtherMgr.s_iNameMax25 = CQ7Chr.s_iAnimThin25 = 0;
        // A fixed seed makes the random choices repeat from run to run.
        CGameBase.srand(1);
        Look(new(0, 2, -6), new(0, 1, 0));

        // The own player is static and may carry things from an earlier test, so it is released
        // before it gets its identity, race and looks.
        Own.Release();
        Own.IDSet(1, "Tilda", 0xFF0000FF);
        (Own.m_InfoBase.eRace, Own.m_InfoBase.eNation) = (Race, NATION_DORVASK);
        Own.InitChr(Looks);
        // An empty file name gives the slot its bare part.
        for (var slot = 0; slot < PART_POS_COUNT; slot++)
            Own.PartSet(slot, "", null, null);
        Own.Action(PSA_BASIC, true, null, true);
    }

    public static CPlayerMySelf Own => CGameBase.s_pPlayer!;

    public static CPlayerOtherMgr Registry => CGameBase.s_pOPMgr!;

    public static __TABLE_PLAYER_LOOKS Looks => CGameBase.s_pTbl_UPC_Looks.Find((uint)Race)!;

    public WholeClient Client { get; } = new WholeClient().Start();

    public static void Look(__Vector3 eye, __Vector3 at)
    {
        var camera = CQ7Base.s_CameraData;
        camera.vEye = eye;
        camera.vAt = at;
        camera.vp = new __D3DViewport9(0, 0, 800, 600);
        camera.fAspect = 4 / 3f;
        camera.Update();
    }

    /// <summary>
    /// The 800 by 600 here has to match the viewport that Look sets, or the pixels would be off.
    /// </summary>
    public static _POINT PixelOf(__Vector3 point) =>
        MathUtils._Convert3D_To_2DCoordinate(point, CQ7Base.s_CameraData.mtxView, CQ7Base.s_CameraData.mtxProjection, 800, 600);

    /// <summary>
    /// The last three digits pick an extension, not the item: 110001234 leads to the row 110001000.
    /// </summary>
    public static __TABLE_ITEM_BASIC Item(uint id) => CGameBase.s_pTbl_Items_Basic.Find(id / 1000 * 1000)!;

    /// <summary>The file that a part or plug has once it shows the item.</summary>
    public static string FileOf(uint id)
    {
        CGameBase.MakeResrcFileNameForUPC(Item(id), null, out var file, out _, out _, out _, (byte)Race);
        return file.ToLowerInvariant();
    }

    public static void Wear(CPlayerBase character, uint id)
    {
        // The kind of resource decides whether the item becomes a body part or a plug in the hand;
        // the slot comes from the same call.
        var (basic, ext) = (Item(id), CGameBase.FindItemExt25(Item(id), id));
        if (CGameBase.MakeResrcFileNameForUPC(basic, ext, out var file, out _, out var part, out var hand, (byte)character.m_InfoBase.eRace) == ITEM_TYPE_PART)
            character.PartSet(part, file, basic, ext);
        else
            character.PlugSet(hand, file, basic, ext);
    }

    /// <summary>
    /// Items go by slot: index 2 is the helmet, 6 the right hand and 7 the left. The list may be
    /// shorter or empty.
    /// </summary>
    public static CPlayerOther Player(int id, float x, float z, params uint[] items)
    {
        var player = new CPlayerOther { m_InfoBase = { eNation = NATION_VANTIEL } };
        Assert.True(player.Init(Race, 3, 1, items, new int[8], null));
        Registry.UPCAdd(Place(player, id, x, z));
        return player;
    }

    /// <summary>A townsman's figure, of no nation and so everybody's enemy.</summary>
    public static CPlayerNPC Monster(int id, float x, float z, uint looksId = 1)
    {
        var (npc, looks) = (new CPlayerNPC { m_InfoBase = { eRace = RACE_NPC, eNation = 0 } }, CGameBase.s_pTbl_NPC_Looks.Find(looksId)!);
        npc.InitChr(looks);
        for (var slot = 0; slot < PART_POS_COUNT; slot++)
            npc.PartSet(slot, looks.szPartFNs[slot], null, null);
        Registry.NPCAdd(Place(npc, id, x, z));
        return npc;
    }

    /// <summary>
    /// Rounds to whole frames: 2 seconds are 60 frames, and .01 seconds are none.
    /// </summary>
    public void Run(float seconds)
    {
        for (var frame = 0; frame < MathF.Round(seconds * 30); frame++)
            Frame();
    }

    /// <summary>Runs until something holds, and gives the seconds that it took.</summary>
    public float Until(Func<bool> condition, float atMost = 10)
    {
        // The condition is tested before the first frame, so one that already holds gives 0.
        // Running out of time fails the test.
        var start = _time;
        while (!condition())
        {
            Assert.True(_time - start < atMost, $"not within {atMost} s");
            Frame();
        }
        return (float)(_time - start);
    }

    public void Frame()
    {
        // Time moves first, so that ticks and rendering see the same new moment. The own character
        // ticks before the registry, which is handed its position, and the drawing stays between
        // the start and the end of the joint batch.
        _time += CQ7Base.s_fSecPerFrm;
        CQ7Chr.s_iFrame25++;
        CPlayerBase.ShadowFrameTick25();
        Own.Tick();
        Registry.Tick(Own.Position());
        CQ7Chr.BeginJointBatch25();
        Registry.Render(1.5f);
        Own.Render(1.5f);
        CQ7Chr.EndJointBatch25();
    }

    public void Dispose()
    {
        CWorldOverlay.s_View = null;
        CGameProcedure.s_pProcMain = _main;
        Client.Dispose();
    }

    private static T Place<T>(T character, int id, float x, float z) where T : CPlayerNPC
    {
        // The id is set before the caller adds the character to the registry, which gets nothing
        // but the character. The server's position is copied from the one just set, so that the
        // two agree from the first frame.
        character.IDSet(id, $"No{id}", 0xFFFFFFFF);
        character.PositionSet(x, 0, z, true);
        character.m_vPosFromServer = character.Position();
        character.Action(PSA_BASIC, true, null, true);
        return character;
    }
}
