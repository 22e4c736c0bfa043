namespace Velquor.Core;

/// <summary>An engine object that is loaded from a file of the game's data.</summary>
public class CQ7BaseFileAccess : CQ7Base
{
    private const int MaxNameLength = 256;

    /// <summary>The name under which the object was loaded: lower case, without the data root.</summary>
    public string m_szFileName = "";

    public int m_iFileFormatVersion = 1298;

    /// <summary>The level of detail to load: 0 is the finest.</summary>
    public int m_iLOD;

    public CQ7BaseFileAccess() => m_dwType |= My3D.OBJ_BASE_FILEACCESS;

    /// <summary>Stores the file name in lower case, without the data root; loads nothing.</summary>
    public void FileNameSet(string? name)
    {
        m_szFileName = Win32.CharLower(name);
        if (s_szPath.Length > 0 && m_szFileName.StartsWith(s_szPath, StringComparison.Ordinal))
            m_szFileName = m_szFileName[s_szPath.Length..];
    }

    /// <summary>Loads the object from a file; on a failure it is empty, the log tells why and the result is false.</summary>
    public virtual bool LoadFromFile(string? name)
    {
        FileNameSet(name);
        var path = m_szFileName.Length > 0 ? s_szPath + m_szFileName : "";
        using var reader = new FileReader();
        var loaded = false;
        if (path.Length == 0)
        {
            Log.warn("Can't open file (read)");
        }
        else if (!reader.OpenExisting(path))
        {
            Log.warn("{} - Can't open file (read)", path);
        }
        else
        {
            try
            {
                loaded = LoadSupportedVersions(reader);
            }
            catch (Exception e)
            {
                Log.warn("{} - Failed to read file ({})", path, e.Message);
                Log.Fault(e);
            }
        }
        if (!loaded)
            Release();
        return loaded;
    }

    /// <summary>Loads the object in whichever version the file has.</summary>
    public virtual bool LoadSupportedVersions(FileReader reader) => Load(reader);

    /// <summary>Reads the header of every object file, its name. Throws for a bad length.</summary>
    public virtual bool Load(FileReader reader)
    {
        if (!reader.Read(out int length))
            throw new Q7RuntimeError("CQ7BaseFileAccess: failed to load length, EOF");
        if (length is < 0 or > MaxNameLength)
            throw new Q7RuntimeError("CQ7BaseFileAccess: invalid length");
        if (reader.ReadFixedString(length, out m_szName))
            return true;
        Log.warn("{} - Failed to read file (the object's name is cut short)", reader.Path);
        return false;
    }

    /// <summary>Writes the object as <see cref="Load"/> reads it.</summary>
    public virtual void WriteTo(BinaryWriter file)
    {
        var name = ClientCodePage.GetBytes(m_szName);
        file.Write(name.Length);
        file.Write(name);
    }

    /// <summary>Writes nothing: the game's data is never changed. False, with a line in the log.</summary>
    public virtual bool SaveToFile()
    {
        if (m_szFileName.Length > 0)
            Log.warn("{} - Can't open file(write)", s_szPath + m_szFileName);
        else
            Log.warn("{} Can't open file (write) - NULL String", m_szName);
        return false;
    }

    /// <inheritdoc cref="SaveToFile()"/>
    public virtual bool SaveToFile(string? name)
    {
        FileNameSet(name);
        return SaveToFile();
    }

    /// <summary>Accepts the object and writes nothing.</summary>
    public virtual bool Save(FileReader file) => true;

    public override void Release()
    {
        m_szFileName = "";
        m_iLOD = 0;
        base.Release();
    }
}
