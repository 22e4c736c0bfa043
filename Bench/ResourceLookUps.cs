namespace Velquor.Bench;

/// <summary>Asks a manager for a resource that it holds, under a name in another case.</summary>
internal sealed class ResourceLookUps() : Measurement("resources already loaded: bytes allocated for each look-up", limit: 0)
{
    public override double Run()
    {
        var manager = new CQ7Mng<CQ7AnimControl>();
        var resource = new CQ7AnimControl();
        resource.FileNameSet("Chr\\Knight_Male.Q7Anim");
        manager.Add(resource);
        return AllocatedBy(() => manager.Get("CHR\\knight_male.q7anim"));
    }
}
