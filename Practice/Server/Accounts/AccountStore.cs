namespace Velquor.Practice.Server;

/// <summary>The accounts, one file each, in a folder. The first log-in under a name makes the account.</summary>
internal sealed class AccountStore
{
    private const string Prefix = "account-"; // some names, such as "con", may not be a file's
    private const int MaxName = 20;
    // Of a new account: the rule that the client tells a player whom we refuse.
    private const int MaxPassword = 11;

    // By the keys of their names: whoever types IŞIL in place of Işıl would else get an empty one.
    private readonly Dictionary<string, Account> _accounts = [];

    /// <summary>Reads all accounts; a damaged one is an error that names its file.</summary>
    public AccountStore(KeptFiles files)
    {
        Files = files;
        foreach (var file in files.Find(FileOf("*")))
        {
            var account = JsonFile.ReadKept<Account>(file);

            // A copy that somebody keeps beside the account's own file is older than that.
            if (FileOf(account.Name).Equals(Path.GetFileName(file), StringComparison.OrdinalIgnoreCase) || Find(account.Name) == null)
                _accounts[PersonName.KeyOf(account.Name)] = account;
        }
    }

    public KeptFiles Files { get; }

    /// <summary>The character of a name, in whichever form, with its account.</summary>
    public (Account Account, Character Character)? FindCharacter(string name) => (
        from account in _accounts.Values
        from character in account.Characters
        where PersonName.AreSame(character?.Name, name)
        orderby character!.Name != name
        select ((Account, Character)?)(account, character!)).FirstOrDefault();

    public IEnumerable<Account> All => _accounts.Values;

    public Account? Find(string name) => _accounts.GetValueOrDefault(PersonName.KeyOf(name));

    /// <summary>Whether a character has this name already; a sealed one keeps its name.</summary>
    public bool HasCharacter(string name) =>
        _accounts.Values.Any(account => account.AllCharacters()
            .Any(character => PersonName.AreSame(character.Name, name)));

    /// <summary>The account that keeps the character of a ring.</summary>
    public Account? KeeperOfRing(uint id) => _accounts.Values.FirstOrDefault(account => account.Sealed.ContainsKey(id));

    public uint FreeRingId() => _accounts.Values.SelectMany(account => account.Sealed.Keys).DefaultIfEmpty().Max() + 1;

    /// <summary>The account behind a name and its password, or null and the reason as the client numbers it.</summary>
    public Account? LogIn(string name, string password, out byte result)
    {
        var account = Find(name);
        if (account is { Password: { } hash } && PasswordHash.IsHash(hash))
        {
            result = PasswordHash.Matches(hash, password) ? Packets.AUTH_OK : Packets.AUTH_INVALID_PW;
            return result == Packets.AUTH_OK ? account : null;
        }
        if ((account == null && !IsName(name)) || !IsPassword(password))
        {
            result = Packets.AUTH_OFFLINE_ACCOUNT_INVALID;
            return null;
        }
        if (account != null)
        {
            account.Password = PasswordHash.Of(password);
            Save(account);
            result = Packets.AUTH_OK;
            return account;
        }
        account = new Account { Name = name, Password = PasswordHash.Of(password) };
        if (!SaveNow(account))
        {
            Files.Forget(FileOf(name));
            result = Packets.AUTH_MAINTENANCE;
            return null;
        }
        _accounts[PersonName.KeyOf(name)] = account;
        Log.info("new account {}", name);
        result = Packets.AUTH_OK;
        return account;
    }

    /// <summary>Keeps an account, with all else that changes at the same time.</summary>
    public void Save(Account account) => Files.Change(FileOf(account.Name), account);

    /// <summary>Keeps an account at once; false when it cannot be written.</summary>
    public bool SaveNow(Account account)
    {
        Save(account);
        return Files.Keep();
    }

    internal static string FileOf(string name) => $"{Prefix}{PersonName.KeyOf(name)}.json";

    private static bool IsPassword(string text) => text.Length is > 0 and <= MaxPassword && !text.Contains(' ');

    private static bool IsName(string name) =>
        name.Length is > 0 and <= MaxName && name.All(c => char.IsLetterOrDigit(c) || c == '_');
}
