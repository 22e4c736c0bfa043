using static Velquor.Core.GameDef;

namespace Velquor.Tests.Practice;

/// <summary>Stands in for the host's visual of a model, and keeps how it was last drawn.</summary>
internal sealed class SeenModel : IQ7ChrVisual
{
    public Action? Posed { get; init; }

    public int Poses { get; set; }

    public float Alpha { get; private set; }

    public __Material Upper { get; private set; }

    /// <summary>The stand-in of a character; it takes the place of the host's visual where that came first.</summary>
    public static SeenModel Of(CPlayerBase character)
    {
        if (character.m_Chr.m_pVisual is SeenModel seen)
            return seen;
        character.m_Chr.m_pVisual?.Dispose();
        character.m_Chr.m_pVisual = seen = new SeenModel();
        return seen;
    }

    public void UpdatePose(CQ7Chr model, in __Matrix44 world, List<__Matrix44> joints)
    {
        Poses++;
        Alpha = CQ7Chr.s_fHostAlphaFactor;
        Upper = model.Part(PART_POS_UPPER)!.m_Mtl;
        Posed?.Invoke();
    }

    public void SetParts(CQ7Chr model)
    {
    }

    public void SetPlugs(CQ7Chr model)
    {
    }

    public void SetVisible(bool visible)
    {
    }

    public void Dispose()
    {
    }
}
