namespace Velquor.Bench.Characters;

/// <summary>
/// The engine does all its work for the draws, but hands them to no graphics card: the time is the client's own. A sound that starts gets
/// a small object of the mixer, so the figure is taken with the effects' sounds off; the remark has it with them.
/// </summary>
internal sealed class CrowdInClientAllocation() : Measurement("crowd in the client: bytes of a steady frame with 200 in view", limit: 0)
{
    private const int Frames = 300, Stretches = 4;

    public override double Run()
    {
        using var crowd = new ClientCrowd(draws: false);
        var alone = ShortestOf(Frames, crowd.Frame);
        crowd.Gather(200);
        Remark = $"a frame takes {ShortestOf(Frames, crowd.Frame) * 1e3:0.00} ms, without them {alone * 1e3:0.00}; {Bytes():0.#} bytes with sounds";
        CQ7Base.s_Options!.bSndEffectEnable = false;
        return Bytes();

        // Now and then the sky changes or a text grows, whoever is there. What comes again within five seconds is in every stretch.
        double Bytes() => Enumerable.Range(0, Stretches).Min(_ => AllocatedBy(crowd.Frame, Frames));
    }
}
