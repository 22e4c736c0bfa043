/*
 * Turns names into integer handles through HostCreate and brackets steps of a frame with HostBegin
 * and HostEnd. Setting HostCreate fills the fixed markers at once, while those of opcodes are made
 * on first use and then kept. Sample begins a step and returns a Step whose disposal ends it. With
 * no hooks set, handles are 0 and a sample costs little more than a comparison.
 */
namespace Velquor.Core;

/// <summary>Names the costly steps of a frame for the engine's profiler.</summary>
/// <remarks>A marker is the profiler's handle, 0 without a profiler: <c>using var step = VelquorMarkers.Sample(VelquorMarkers.UiTick);</c></remarks>
public static class VelquorMarkers
{
    /// <summary>
    /// Indexed by the opcode itself; 256 places cover the whole range of a byte, so no bounds check
    /// is needed.
    /// </summary>
    private static readonly int[] s_op = new int[256];
    /// <summary>
    /// Tells a handle already asked for from one not yet made. The handle can't tell that itself,
    /// since 0 is also a valid answer.
    /// </summary>
    private static readonly bool[] s_opVar = new bool[256];

    /// <summary>One for each phase of <see cref="ClientProf"/>.</summary>
    public static readonly int[] Frame = new int[11];

    /// <summary>
    /// These stay 0 until HostCreate is set, and setting it again replaces them, so read the field
    /// at each use instead of keeping a copy.
    /// </summary>
    public static int
        NetPoll, NetDispatch, ClientTick, DunyaArazi, DunyaSekil, DunyaGok, DunyaKus, UiTick, GorevListe, GorevIpucu,
        NpcBas, BolgeArazi, BolgeRenk, BolgeSekil, BolgeGok, BolgeDiger, BolgeOnYukle, SekilCarpisma, SekilListe,
        SekilTaban, SekilParca, NpcKur, NpcParca, NpcSilah, NpcSon, AoiUserIn, AoiNpcIn, FxTrigger, WindowOpen,
        ZoneUnload, ZoneLoadScene, ZoneInit, BridgeLists, BridgeSync, BridgeRest,
        ChrParcaYukle, ChrParcaGorsel, ChrSilahYukle, ChrSilahGorsel, ChrJointsBatch, ChrJoints,
        OyuncuIskelet, OyuncuParca, OyuncuSilah, OyuncuYuz, OyuncuSac;

    /// <summary>Begins a sample.</summary>
    public static Action<int>? HostBegin;

    /// <summary>Ends a sample.</summary>
    public static Action<int>? HostEnd;

    /// <summary>Makes a marker of a name. Setting it makes all markers anew.</summary>
    public static Func<string, int>? HostCreate
    {
        get;
        set
        {
            // Stored first, because Create reaches the new function through Make, which reads this
            // property.
            field = value;
            // Clearing the flags is enough: the old handles in s_op aren't read again until Op has
            // overwritten them.
            Array.Clear(s_opVar);
            Create();
        }
    }

    /// <summary>The marker of an opcode, made when the first packet with it arrives.</summary>
    public static int Op(byte opcode)
    {
        if (!s_opVar[opcode])
        {
            // Opcode 10, for example, gives "Velquor.Net.Op.0x0A". The text is built once for each
            // opcode, not for each packet.
            s_op[opcode] = Make($"Velquor.Net.Op.0x{opcode:X2}");
            s_opVar[opcode] = true;
        }
        return s_op[opcode];
    }

    /// <summary>Begins a sample that ends with the block, also when it throws.</summary>
    public static Step Sample(int marker)
    {
        if (marker != 0)
            HostBegin?.Invoke(marker);
        // The step keeps its own copy of the handle, so it ends the marker it began even if the
        // fields are remade meanwhile.
        return new Step(marker);
    }

    private static int Make(string name) => HostCreate?.Invoke(name) ?? 0;

    private static void Create()
    {
        string[] phases =
        [
            "Oyuncu", "Dunya", "DigerleriTick", "AraziNesne", "DigerleriCizim", "EfektGok",
            "Arayuz", "FxTick", "FxCizim", "Alfa", "GokHava",
        ];
        // The order of the names must follow the phase numbers of ClientProf: index 2 becomes
        // "Velquor.Frame.DigerleriTick". More names than Frame has places would throw here.
        for (var i = 0; i < phases.Length; i++)
            Frame[i] = Make("Velquor.Frame." + phases[i]);
        // A field left out of these assignments would stay 0, and its samples would be skipped
        // without any error.
        NetPoll = Make("Velquor.Net.Poll");
        NetDispatch = Make("Velquor.Net.Dispatch");
        ClientTick = Make("Velquor.Client.Tick");
        DunyaArazi = Make("Velquor.Dunya.Arazi");
        DunyaSekil = Make("Velquor.Dunya.Sekil");
        DunyaGok = Make("Velquor.Dunya.Gok");
        DunyaKus = Make("Velquor.Dunya.Kus");
        UiTick = Make("Velquor.Ui.Tick");
        GorevListe = Make("Velquor.Gorev.Liste");
        GorevIpucu = Make("Velquor.Gorev.Ipucu");
        NpcBas = Make("Velquor.Npc.Bas");
        BolgeArazi = Make("Velquor.Bolge.Arazi");
        // The profiler shows the text, which may differ from the field's name, as here.
        BolgeRenk = Make("Velquor.Bolge.RenkHaritasi");
        BolgeSekil = Make("Velquor.Bolge.Sekil");
        BolgeGok = Make("Velquor.Bolge.GokKus");
        BolgeDiger = Make("Velquor.Bolge.HaritaIsik");
        BolgeOnYukle = Make("Velquor.Bolge.NpcOnYukle");
        SekilCarpisma = Make("Velquor.Bolge.Sekil.Carpisma");
        SekilListe = Make("Velquor.Bolge.Sekil.Liste");
        SekilTaban = Make("Velquor.Bolge.Sekil.Taban");
        SekilParca = Make("Velquor.Bolge.Sekil.Parca");
        NpcKur = Make("Velquor.Npc.Kur");
        NpcParca = Make("Velquor.Npc.Parca");
        NpcSilah = Make("Velquor.Npc.Silah");
        NpcSon = Make("Velquor.Npc.Son");
        OyuncuIskelet = Make("Velquor.Oyuncu.Iskelet");
        OyuncuParca = Make("Velquor.Oyuncu.Parca");
        OyuncuSilah = Make("Velquor.Oyuncu.Silah");
        OyuncuYuz = Make("Velquor.Oyuncu.Yuz");
        OyuncuSac = Make("Velquor.Oyuncu.Sac");
        AoiUserIn = Make("Velquor.Aoi.UserIn");
        AoiNpcIn = Make("Velquor.Aoi.NpcIn");
        FxTrigger = Make("Velquor.Fx.Trigger");
        WindowOpen = Make("Velquor.Ui.WindowOpen");
        ZoneUnload = Make("Velquor.Zone.Unload");
        ZoneLoadScene = Make("Velquor.Zone.LoadScene");
        ZoneInit = Make("Velquor.Zone.Init");
        BridgeLists = Make("Velquor.Ui.Bridge.Lists");
        BridgeSync = Make("Velquor.Ui.Bridge.SyncFromNative");
        BridgeRest = Make("Velquor.Ui.Bridge.Rest");
        ChrParcaYukle = Make("Velquor.Chr.ParcaYukle");
        ChrParcaGorsel = Make("Velquor.Chr.ParcaGorsel");
        ChrSilahYukle = Make("Velquor.Chr.SilahYukle");
        ChrSilahGorsel = Make("Velquor.Chr.SilahGorsel");
        ChrJointsBatch = Make("Velquor.Chr.JointsBatch");
        ChrJoints = Make("Velquor.Chr.Joints");
    }

    /// <summary>A running sample.</summary>
    public readonly ref struct Step(int marker)
    {
        public void Dispose()
        {
            // Mirrors the test in Sample, so a step that began nothing ends nothing.
            if (marker != 0)
                HostEnd?.Invoke(marker);
        }
    }

    [Reset(Lifetime.Host)]
    private static void ResetHooks()
    {
        HostBegin = null;
        HostEnd = null;
        // Goes through the setter, so Create runs without a function and turns the fixed markers
        // to 0; opcodes are asked for anew.
        HostCreate = null;
    }
}
