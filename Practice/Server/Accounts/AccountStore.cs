namespace Velquor.Practice.Server;

/// <summary>The accounts, one file each, in a folder. The first log-in under a name makes the account.</summary>
internal sealed class AccountStore
{
    private const string Prefix = "account-"; // some names, such as "con", may not be a file's
    private const string JournalName = "journal.json";
    private const int MaxName = 20;
    // Of a new account: the rule that the client tells a player whom we refuse.
    private const int MaxPassword = 11;

    private readonly string _folder;
    private readonly Dictionary<string, Account> _accounts = new(StringComparer.OrdinalIgnoreCase);

    // Those that changed together, until each has it in its own file.
    private readonly HashSet<Account> _joined = [];

    // Those whose last change no file has yet.
    private readonly HashSet<Account> _unkept = [];

    /// <summary>Reads all accounts; a damaged one is an error that names its file.</summary>
    public AccountStore(string folder)
    {
        _folder = Directory.CreateDirectory(folder).FullName;
        foreach (var file in Directory.GetFiles(_folder, Prefix + "*.json"))
        {
            var account = JsonFile.ReadKept<Account>(file);
            _accounts[account.Name] = account;
        }
        if (!File.Exists(Journal))
            return;
        var unfinished = JsonFile.ReadKept<Account[]>(Journal);
        Array.ForEach(unfinished, account => _accounts[account.Name] = account);
        SaveTogether(unfinished);
    }

    /// <summary>The character of a name, in whichever case, with its account.</summary>
    public (Account Account, Character Character)? FindCharacter(string name) => (
        from account in _accounts.Values
        from character in account.Characters
        where string.Equals(character?.Name, name, StringComparison.OrdinalIgnoreCase)
        select ((Account, Character)?)(account, character!)).FirstOrDefault();

    public IEnumerable<Account> All => _accounts.Values;

    /// <summary>Whether every change is in a file.</summary>
    public bool IsKept => _unkept.Count == 0;

    private string Journal => Path.Combine(_folder, JournalName);

    public Account? Find(string name) => _accounts.GetValueOrDefault(name);

    /// <summary>Whether a character has this name already; a sealed one keeps its name.</summary>
    public bool HasCharacter(string name) =>
        _accounts.Values.Any(account => account.Characters.Concat(account.Sealed.Values)
            .Any(character => string.Equals(character?.Name, name, StringComparison.OrdinalIgnoreCase)));

    /// <summary>The account that keeps the character of a ring.</summary>
    public Account? KeeperOfRing(uint id) => _accounts.Values.FirstOrDefault(account => account.Sealed.ContainsKey(id));

    public uint FreeRingId() => _accounts.Values.SelectMany(account => account.Sealed.Keys).DefaultIfEmpty().Max() + 1;

    /// <summary>The account behind a name and its password, or null and the reason as the client numbers it.</summary>
    public Account? LogIn(string name, string password, out byte result)
    {
        var account = Find(name);
        if (account != null)
        {
            result = PasswordHash.Matches(account.Password, password) ? Packets.AUTH_OK : Packets.AUTH_INVALID_PW;
            return result == Packets.AUTH_OK ? account : null;
        }
        if (!IsName(name) || password.Length is 0 or > MaxPassword || password.Contains(' '))
        {
            result = Packets.AUTH_OFFLINE_ACCOUNT_INVALID;
            return null;
        }
        account = new Account { Name = name, Password = PasswordHash.Of(password) };
        if (!Save(account))
        {
            _unkept.Remove(account);
            result = Packets.AUTH_MAINTENANCE;
            return null;
        }
        _accounts[name] = account;
        Log.info("new account {}", name);
        result = Packets.AUTH_OK;
        return account;
    }

    /// <summary>Keeps what changed in an account; false when its file cannot be written. <see cref="SaveAgain"/> then does it later.</summary>
    public bool Save(Account account) => Note([account], _joined.Count == 0 ? WriteOwnFile(account) : SaveThroughJournal([.. _joined.Union([account])]));

    /// <summary>Keeps what could not be kept before, also of those who have left since.</summary>
    public void SaveAgain()
    {
        foreach (var account in _unkept.ToArray())
            Save(account);
    }

    /// <summary>Keeps what has passed between accounts: whenever the server is killed, it starts again with the change in all or in none.</summary>
    public void SaveTogether(IEnumerable<Account> accounts)
    {
        _joined.UnionWith(accounts);
        if (_joined.Count > 0)
            Note([.. _joined], SaveThroughJournal([.. _joined]));
    }

    private bool Note(Account[] accounts, bool areKept)
    {
        if (areKept)
            _unkept.ExceptWith(accounts);
        else
            _unkept.UnionWith(accounts);
        return areKept;
    }

    // The journal holds over the accounts' own files at the next start, so while it may exist every save goes through it.
    private bool SaveThroughJournal(Account[] accounts)
    {
        if (!TryWrite(Journal, path => JsonFile.Write(path, accounts)))
            return false;
        _joined.UnionWith(accounts);
        if (accounts.All(WriteOwnFile) && TryWrite(Journal, File.Delete))
            _joined.Clear();
        return true;
    }

    private bool WriteOwnFile(Account account) =>
        TryWrite(Path.Combine(_folder, Prefix + account.Name.ToLowerInvariant() + ".json"), path => JsonFile.Write(path, account));

    private static bool TryWrite(string path, Action<string> write)
    {
        try
        {
            write(path);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.error("{} could not be written: {}", path, e.Message);
            return false;
        }
    }

    private static bool IsName(string name) =>
        name.Length is > 0 and <= MaxName && name.All(c => char.IsAsciiLetterOrDigit(c) || c == '_');
}
