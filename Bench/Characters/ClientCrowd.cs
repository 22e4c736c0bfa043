using Velquor.Bench.Net;
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcedure;

namespace Velquor.Bench.Characters;

/// <summary>
/// The whole client without its scenery, with other players walking to and fro before its camera. They come as the server's messages, in
/// all races, clothes and arms of the realm; the server itself rests.
/// </summary>
internal sealed class ClientCrowd : IDisposable
{
    public const int FirstId = 20_000;

    private const int PerRow = 20, Clan = 7, Cape = 20403, FramesOfAWalk = 60, Settling = 90;
    private const uint NextPiece = 1_000_000;
    private const float Stride = 1.5f;

    private static readonly byte[] s_races = [1, 2, 3, 4, 11, 12, 13];
    private static readonly uint[] s_clothes = [291001000, 291002000, 301001000, 301002000, 311001000, 311002000, 321001000, 321002000];
    private static readonly uint[] s_arms = [110001000, 210001000, 220001000, 310002000, 410002000, 510002000, 180002000];

    private readonly PlayedClient _client;
    private int _frame;

    public ClientCrowd(bool draws)
    {
        _client = new PlayedClient { Draws = draws, CountsFrames = true };
        _client.Start();
        _client.UntilSelection();
        TessunGame.DebugMouseClient = new(500, 100); // at the edge of the screen it would turn the camera
        _client.Enter();
        _client.Until(() => TessunGame.Instance!.ZoneSceneActive && s_pOPMgr!.m_NPCs.Count > 0);
        (s_pEng!.m_fRotPitchThirdFirson, s_pEng.m_fOffsetVPGod) = (0.5f, 10);

        // The village would make the crowd a small part of each frame.
        RenderersOf(ZUZone.Active.Single().Entity).ForEach(static renderer => renderer.Enabled = false);
        Use("dusuk", static graphics =>
        {
            graphics.visiblePlayers = 0;
            graphics.charDetail = 2;
            graphics.playerMotion = 2;
        });

        // What the villagers call out is new text, now and then, and so would fall on some measurements and not on others.
        foreach (var villager in s_pOPMgr!.m_NPCs.Keys)
            COffline2622NpcShout.Proto(villager, 0);
    }

    /// <summary>Throws unless the engine shows so many other players.</summary>
    public static void ExpectInView(int count)
    {
        var shown = s_pOPMgr!.m_UPCs.Count(static player => player.Value.m_Chr.m_pVisual is OmbraChrVisual { Root: { Active: true } root }
            && RenderersOf(root).Exists(static part => part is { Off: false, Visible: true }));
        if (shown != count)
            throw new InvalidOperationException($"Only {shown} of {count} players are in view.");
    }

    /// <summary>Takes a graphics preset, at a resolution that stays as it is.</summary>
    public void Use(string preset, Action<VelquorGraphicsSettings>? change = null)
    {
        VelquorGraphics.SetPreset(preset);
        var graphics = VelquorSettings.Current.graphics!;
        graphics.autoResolution = false;
        change?.Invoke(graphics);
        VelquorGraphics.Apply(true);
        Loop.TargetRate = -1;
        Settle();
    }

    /// <summary>Puts the messages of so many arrivals into the client's queue, all at once.</summary>
    public void Announce(int count, int first = 0)
    {
        for (var i = first; i < first + count; i++)
        {
            var message = PacketWriter.Of(Packets.WIZ_USER_INOUT).U8(1).U8(0).I32(FirstId + i);
            Record(i).Write(message);
            s_pSocket!.ReceiveBody(message.ToArray(), 0, message.Length);
        }
    }

    /// <summary>Brings in a crowd and runs until its frames are steady.</summary>
    public void Gather(int count, int first = 0)
    {
        Announce(count, first);
        while (s_pSocket!.m_qRecvPkt.Count > 0)
            Frame();
        Settle();
        ExpectInView(count);
    }

    public void Frame()
    {
        _frame++;
        foreach (var (id, player) in s_pOPMgr!.m_UPCs)
        {
            if ((_frame + id) % FramesOfAWalk != 0)
                continue;
            var home = HomeOf(id - FirstId);
            player.m_fMoveInterval25 = FramesOfAWalk / 60f;
            player.MoveTo(home.x + ((_frame + id) / FramesOfAWalk % 2 - 0.5f) * Stride, home.y, home.z, Stride, 1);
        }
        Loop.Step();
    }

    public void Dispose()
    {
        TessunGame.DebugMouseClient = null;
        _client.Dispose();
    }

    private static List<Renderer> RenderersOf(Entity root)
    {
        var renderers = new List<Renderer>();
        root.All(renderers);
        return renderers;
    }

    private static __Vector3 HomeOf(int number)
    {
        var ahead = (CQ7Base.s_CameraData.vAt - CQ7Base.s_CameraData.vEye) with { y = 0 };
        ahead.Normalize();
        return s_pPlayer!.Position() + ahead * (1 + number / PerRow) + new __Vector3(ahead.z, 0, -ahead.x) * ((number % PerRow - PerRow / 2) * 0.6f);
    }

    // Every fifth wears a clan's cape.
    private static UserInfo Record(int number)
    {
        var (home, race) = (HomeOf(number), s_races[number % s_races.Length]);
        var info = new UserInfo
        {
            Name = $"Guest{number}", Nation = (byte)(race < 10 ? 1 : 2), Race = race, Class = 101, Level = 10, Face = (byte)(number % 5),
            X = (ushort)(home.x * 10), Z = (ushort)(home.z * 10), Status = 1, Authority = 1, AbnormalType = 1, CapeId = -1,
        };
        if (number % 5 == 0)
        {
            info.KnightsId = Clan;
            info.KnightsName = "Herons";
            info.KnightsGrade = 3;
            info.CapeId = Cape;
        }
        for (var piece = 0u; piece < 5; piece++)
            info.Equipment[piece] = new() { ItemId = s_clothes[number % s_clothes.Length] + piece * NextPiece, ItemDur = short.MaxValue };
        info.Equipment[6] = new() { ItemId = s_arms[number / s_races.Length % s_arms.Length], ItemDur = short.MaxValue };
        return info;
    }

    // Only the last frames are drawn, which in software takes long.
    private void Settle()
    {
        for (var frame = 0; frame < Settling; frame++)
        {
            Loop.RenderEvery = frame < Settling - 3 ? int.MaxValue : 1;
            Frame();
        }
    }
}
