namespace Velquor.View;

/// <summary>Marks every step of the engine's frame, so that a hang report tells which one did not end.</summary>
public static class HangLoopMarks
{
    private static bool s_isInstalled;

    /// <summary>Puts a mark before each step of the frame, and one after the last of each phase. A second call does nothing.</summary>
    public static void Install()
    {
        if (s_isInstalled)
            return;
        s_isInstalled = true;
        foreach (var phase in Loop.Phases)
        {
            if (phase.Steps.Count == 0)
                continue;
            var steps = phase.Steps.ToArray();
            phase.Steps.Clear();
            foreach (var step in steps)
            {
                phase.Steps.Add(Marker($"{phase.Name}.{step.Name}"));
                phase.Steps.Add(step);
            }
            phase.Steps.Add(Marker(phase.Name + ".end"));
        }
    }

    /// <summary>A step that does nothing but write its mark.</summary>
    public static LoopStep Marker(string name)
    {
        var label = "loop: " + name;
        return new LoopStep("mark", () => HangWatchdog.Mark(label));
    }
}
