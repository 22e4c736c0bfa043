using System.Runtime.CompilerServices;

namespace Velquor.Core;

// What the lists of a frame's steps have in common.
public partial class CGameProcMain
{
    // One feature that fails, perhaps in every frame, must not take the others and the picture with it.
    private void RunSteps(FrameStep[] steps)
    {
        for (var i = 0; i < steps.Length; i++)
        {
            var step = steps[i];
            var start = ClientProf.Begin(step.Slot);
            try
            {
                step.Run(this);
            }
            catch (Exception e)
            {
                FrameFaults.Report($"\"{step.Name}\"", step.Code.Split("=> ", 2)[^1], e);
            }
            if (step.Slot != Slot.None)
                ClientProf.Lap(step.Slot, start, Slot.None);
            AllocProbe.Isaret(step.Name);
        }
    }

    /// <summary>A step of a frame.</summary>
    /// <param name="Name">The allocation probe reports what it allocates under this name, steps of one name together.</param>
    /// <param name="Run">What it does.</param>
    /// <param name="Slot">Where the client's profiler keeps its time.</param>
    /// <param name="Code">The same as it stands in the list, for the log.</param>
    internal readonly record struct FrameStep(
        string Name, Action<CGameProcMain> Run, int Slot = Slot.None, [CallerArgumentExpression(nameof(Run))] string Code = "");

    // The slots of the client's profiler
    private static class Slot
    {
        public const int None = -1, OwnTick = 0, WorldTick = 1, OthersTick = 2, Land = 3, Others = 4, EffectsToWeather = 5, Interface = 6;
        public const int EffectTick = 7, EffectsAndBirds = 8, Alpha = 9, Weather = 10;
    }
}
