namespace Velquor.Core;

/// <summary>A list of effect files, each with the joint that it belongs to.</summary>
public sealed class CQ7FXGroup : CQ7BaseFileAccess
{
    private const int EntryBytes = Q7FXHelper.MAX_PATH + 2 * sizeof(int);

    public int m_iVersion = 1;
    public readonly List<__FXBInfo> FXBList = [];

    public int GetCount() => FXBList.Count;

    public __FXBInfo? GetFXBInfo(int index) => (uint)index < FXBList.Count ? FXBList[index] : null;

    /// <summary>Appends the file's entries. The last one may be cut short; a count beyond that throws.</summary>
    public override bool Load(FileReader reader)
    {
        reader.Read(out m_iVersion);
        reader.Read(out int count);
        reader.Require(count - 1L, EntryBytes, "effects of a group");
        for (var i = 0; i < count; i++)
        {
            FXBList.Add(new __FXBInfo());
            FXBList[^1].Transfer(FxRecord.From(reader));
        }
        return true;
    }

    public override bool Save(FileReader file)
    {
        file.FxWrite(m_iVersion);
        file.FxWrite(FXBList.Count);
        foreach (var entry in FXBList)
            entry.Transfer(FxRecord.To(file));
        return true;
    }

    public override void Dispose()
    {
        FXBList.Clear();
        base.Dispose();
    }
}
