/*
 * Builds 200 models on the headless engine and advances them one frame at a time. The constructor
 * installs the hooks before it makes the first player, then fills Models. Frame ticks the models,
 * renders them inside one joint batch and completes the pose batch before it makes the calls on
 * CharacterView.
 */
namespace Velquor.Bench.Characters;

/// <summary>200 dressed models of the practice realm on the engine, without a window. They run, and strike now and then.</summary>
internal sealed class ShownModels : IDisposable
{
    private const int Count = 200, PerRow = 20, Run = 2, Strike = 69;

    private int _frame;

    public ShownModels()
    {
        Loop.Init(new LoopOptions { Headless = true, FixedStep = 1 / 60f });
        PlayerCrowd.Install();
        OmbraHostHooks.Install();
        VisualCatalogs.Use(null, null);
        OmbraChrVisual.Install(null);
        CQ7Base.s_fSecPerFrm = 1 / 60f;
        for (var i = 0; i < Count; i++)
        {
            var player = new CPlayerOther();
            player.Init(2, i % 5, i % 3, PlayerCrowd.Gear, new int[PlayerCrowd.Gear.Length], null);
            Models[i] = player.m_Chr;
            // Rows of 20 along x from -10 to 9, with z growing by one per row: model 25 stands at
            // x -5, z 6.
            Models[i].PosSet(i % PerRow - PerRow / 2, 0, 5 + i / PerRow);
            Models[i].AniCurSet(Run);
        }
    }

    public CQ7Chr[] Models { get; } = new CQ7Chr[Count];

    public void Tick()
    {
        _frame++;
        for (var i = 0; i < Count; i++)
        {
            // The index staggers the strikes, so that one model strikes in each frame: number 199
            // in frame 1, number 0 in frame 200.
            if ((_frame + i) % Count == 0)
                Models[i].AniUpperSet(Strike);
            Models[i].Tick();
        }
    }

    public void Frame()
    {
        Tick();
        CQ7Chr.BeginJointBatch25();
        foreach (var model in Models)
            model.Render();
        CQ7Chr.EndJointBatch25();
        PoseBatch.Schedule();
        PoseBatch.Complete();
        CharacterView.HideUnposed();
        CharacterView.UpdateShadowCasters(0, 0, 0);
    }

    public void Dispose()
    {
        foreach (var model in Models)
            model.Dispose();
        PlayerCrowd.Remove();
    }
}
