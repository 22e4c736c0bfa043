using Velquor.Practice.Builder;

namespace Velquor.Bench.Characters;

/// <summary>Dressed players of the practice realm before a camera, without a host. Half of them walk about, the others fight in pairs.</summary>
internal sealed class PlayerCrowd : IDisposable
{
    private const int PerRow = 20;
    private const uint Wings = 810100000;

    public static readonly uint[] Gear = [291001000, 292001000, 0, 294001000, 295001000, 0, 210001000, 600004000];

    private readonly CPlayerOtherMgr _registry = new();
    private int _frame;

    /// <summary>Needs <see cref="Install"/>. Every size of crowd covers the same ground.</summary>
    public PlayerCrowd(int count)
    {
        for (var id = 2; id < count + 2; id++)
        {
            var player = new CPlayerOther { m_InfoBase = { eNation = (sbyte)(1 + id % 2) }, m_iIDTarget = id ^ 1 };
            player.Init(2, id % 5, id % 3, Gear, new int[Gear.Length], null);
            player.IDSet(id, $"Player{id}", 0xFFFFFFFF);
            player.KnightsInfoSet(1, "Herons", 3, 0);
            player.OfflineCospreSet(PlayerBaseDef.OFFLINE_COSP_WINGS, id % 10 == 0 ? Wings : 0);
            player.m_fOfflineStealthAlpha = id % 25 == 1 ? 0.35f : 1;
            player.PositionSet(player.m_vPosFromServer = new(id % PerRow - PerRow / 2, 0, 30f * (id / PerRow) * PerRow / count), true);
            player.Action(GameDef.PSA_BASIC, true, null, true);
            _registry.UPCAdd(player);
        }
    }

    public IEnumerable<CPlayerOther> Players => _registry.m_UPCs.Values;

    /// <summary>Gives the core the realm's files and tables, a device and a camera.</summary>
    public static void Install()
    {
        var files = new RealmContent(ContentSources.Folder).MadeFiles()
            .ToDictionary(file => file.Name, file => file.Content, StringComparer.OrdinalIgnoreCase);
        CoreStart.InstallTables();
        FileIO.FileSource = files.GetValueOrDefault;
        CQ7Base.s_lpD3DDev = new IDirect3DDevice9();
        CQ7Base.s_Options = new __Options { iUseShadow = 1 };
        CQ7Base.s_fSecPerFrm = 1 / 30f;
        CQ7Base.s_CameraData = new __CameraData { vEye = new(0, 4, -10), vAt = new(0, 1, 10), vp = new(0, 0, 1024, 768) };
        CQ7Base.s_CameraData.Update();
    }

    public static void Remove()
    {
        CoreStart.RemoveTables();
        StaticState.End(Lifetime.Host);
    }

    public void Frame() => Frame(this);

    /// <summary>One frame of several crowds, each in a registry of its own: every step is done for all before the next one begins.</summary>
    public static void Frame(params ReadOnlySpan<PlayerCrowd> crowds)
    {
        var own = CGameBase.s_pOPMgr;
        CQ7Chr.s_iFrame25++;
        CPlayerBase.ShadowFrameTick25();
        foreach (var crowd in crowds)
        {
            CGameBase.s_pOPMgr = crowd._registry;
            crowd.GiveOrders();
            crowd._registry.Tick(default);
        }
        CQ7Chr.BeginJointBatch25();
        foreach (var crowd in crowds)
            crowd._registry.Render(1.5f);
        CQ7Chr.EndJointBatch25();
        foreach (var crowd in crowds)
            crowd.CastShadows();
        CQ7Base.s_AlphaMgr.Render();
        foreach (var crowd in crowds)
            crowd._registry.Pick(512, 384, out _, out _);
        CGameBase.s_pOPMgr = own;
    }

    public void Dispose() => _registry.Dispose();

    // In such a crowd the models are too coarse for shadows, so every tenth is given one.
    private void CastShadows()
    {
        foreach (var (id, player) in _registry.m_UPCs)
        {
            if (id % 10 != 0)
                continue;
            player.m_Chr.m_nLOD = 1;
            player.RenderShadow(1.5f);
        }
    }

    private void GiveOrders()
    {
        _frame++;
        foreach (var (id, player) in _registry.m_UPCs)
        {
            if ((_frame + id) % 30 != 0)
                continue;
            var at = player.m_vPosFromServer;
            if (id % 4 < 2)
                player.Action(GameDef.PSA_ATTACK, false, player.TargetPointerCheck(true));
            else
                player.m_vPosFromServer = at with { x = at.x + ((_frame + id) % 60 == 0 ? 1.5f : -1.5f) };
        }
    }
}
