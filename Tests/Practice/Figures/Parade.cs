using SkiaSharp;
using static Velquor.Core.GameDef;
using static Velquor.Tests.Practice.Outdoors;

namespace Velquor.Tests.Practice;

/// <summary>The player's character on the village's path in the afternoon, photographed from close by for a sheet in artifacts/pictures/figures.</summary>
internal sealed class Parade : IDisposable
{
    public const int StripFrames = 8;

    private const float X = 811, Z = 606, Distance = 3.6f;

    private static readonly SKRectI s_cut = SKRectI.Create(180, 130, 260, 300);

    private readonly List<(string Caption, Pixmap Picture)> _photos = [];
    private readonly Outdoors _world = new(size: (640, 480), preset: "orta");

    public Parade()
    {
        _world.SetTime(15, 20);
        _world.Stand(X, Z, yaw: 235, pitch: 8, Distance);
        Client.IsServerSilent = true; // it would dress and place the character as it knows it
        Eng.m_fRotYawVPGod = 0;
        foreach (var window in CGameProcedure.s_pUIMgr!.m_Children.ToArray())
            window.SetVisible(false);
    }

    public WholeClient Client => _world.Client;

    /// <summary>Makes it one of a race, in a whole set of clothes, which the number of its upper part names, and with arms.</summary>
    public void Dress(sbyte race, uint clothes, params uint[] arms)
    {
        const uint nextPiece = 1_000_000;
        Own.m_InfoBase.eRace = race;
        Own.InitChr(CGameBase.s_pTbl_UPC_Looks.Find((uint)race)!);
        for (var slot = 0; slot < PART_POS_COUNT; slot++)
            Own.PartSet(slot, "", null, null);
        Own.PlugSet(PLUG_POS_RIGHTHAND, "", null, null);
        Own.PlugSet(PLUG_POS_LEFTHAND, "", null, null);
        foreach (var item in Enumerable.Range(0, 5).Select(piece => clothes + (uint)piece * nextPiece).Concat(arms))
            Arena.Wear(Own, item);
        Rest();
    }

    public void Rest()
    {
        Own.Action(PSA_BASIC, true, null, true);
        Client.Wait(.6f);
    }

    /// <summary>Plays an animation and photographs it at even steps.</summary>
    public List<Pixmap> Strip(string caption, int animation)
    {
        Play(animation);
        var (clip, strip) = (Own.m_Chr.AniDataCur()!, new List<Pixmap>());
        for (var frame = 0; frame < StripFrames; frame++)
        {
            RunTo(float.Lerp(clip.fFrmStart, clip.fFrmEnd - 2, frame / (StripFrames - 1f)));
            strip.Add(Photo(frame == 0 ? caption : ""));
        }
        Rest();
        return strip;
    }

    /// <summary>The first of the attacks that the game chooses from for the arms at hand.</summary>
    public static int FirstAttack()
    {
        const int foe = 90_001;
        Arena.Monster(foe, X, Z + 1);
        Own.m_iIDTarget = foe;
        var attack = Enumerable.Range(0, 40).Min(_ => Own.JudgeAnimationAttack());
        Own.m_iIDTarget = -1;
        Arena.Registry.NPCDelete(foe);
        return attack;
    }

    public void Play(int animation)
    {
        Own.AnimationAdd(animation, bImmediately: true);
        Client.Step();
    }

    /// <summary>Runs the animation up to the frame before this one.</summary>
    public void RunTo(float frame)
    {
        for (var clip = Own.m_Chr.AniDataCur(); Own.m_Chr.AniDataCur() == clip && Own.m_Chr.FrmCur() < frame - 1;)
            Client.Step();
    }

    public Pixmap Photo(string caption)
    {
        using var whole = Client.Look("figures/last");
        using var image = SKImage.FromBitmap(whole);
        var photo = Pixmap.Draw(s_cut.Width, s_cut.Height, canvas => canvas.DrawImage(image, -s_cut.Left, -s_cut.Top, default(SKSamplingOptions)));
        _photos.Add((caption, photo));
        return photo;
    }

    public void Save(string name, int columns = StripFrames) =>
        File.WriteAllBytes(Path.Combine(ContentSources.Repository, "artifacts", "pictures", "figures", name + ".png"),
            ContactSheet.Of(_photos, columns).ToPng());

    public void Dispose() => _world.Dispose();
}
