namespace Velquor.Core;

/// <summary>A plug whose mesh is the cloth of a <see cref="CQ7Cloak"/>. The game's capes are ordinary plugs, which the host moves.</summary>
public sealed class CQ7CPlug_Cloak : CQ7CPlugBase
{
    public readonly CQ7Cloak m_Cloak = new();

    public CQ7Cloak GetCloak() => m_Cloak;

    public void SetLOD(int level) => m_Cloak.SetLOD(level);

    public override bool Load(FileReader reader)
    {
        if (!base.Load(reader))
            return false;
        m_Cloak.Init(this);
        return true;
    }

    public override void Render(in __Matrix44 parent, in __Matrix44 joint) => m_Cloak.Render(m_Matrix * joint * parent);

    public void ReleaseCloakPlug() => Release();

    public override void Dispose()
    {
        Release();
        m_Cloak.Dispose();
        base.Dispose();
    }
}
