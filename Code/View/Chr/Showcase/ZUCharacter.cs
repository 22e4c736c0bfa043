namespace Velquor.View;

/// <summary>What the import of a character noted about it. The client does not read it.</summary>
public sealed class ZUCharacter : Component
{
    public string sourceFile = "";
    public string jointFile = "";
    public string animFile = "";
    public string fxPlugFile = "";
    public int npcId;
    public string npcName = "";
    public string category = "";
    public Entity[] joints = [];

    /// <summary>The first and the last joint of each of the two halves of the body.</summary>
    public int[] jointPartStarts = new int[Q7ChrDef.MAX_CHR_ANI_PART], jointPartEnds = new int[Q7ChrDef.MAX_CHR_ANI_PART];

    public List<string> clipNames = [];
    public float radius;
    public float height;
}
