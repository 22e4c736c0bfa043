namespace Velquor.Practice.Server;

/// <summary>Brings those who lost their connection back into their party, when they return within some minutes.</summary>
internal sealed class KeptPlaces(GameWorld world, Parties parties)
{
    public const int Seconds = 60 * Minutes;

    private const int Minutes = 5;

    private readonly List<Company> _companies = [];

    /// <summary>Keeps the place of somebody who is about to leave the game.</summary>
    public void Keep(Visitor lost)
    {
        if (lost is not { IsResident: false, Character.Name: { } name })
            return; // he had chosen no character yet, or only helped out in an event
        if (parties.Of(lost) is not { } party)
        {
            // The others were lost before him, and that has ended the party.
            foreach (var earlier in _companies.Where(earlier => earlier.Names.Contains(name)))
                earlier.Lost[name] = world.Now + Seconds;
            return;
        }
        if (_companies.Find(known => known.Party == party) is not { } company)
            _companies.Add(company = new Company(party));
        company.Names.UnionWith(party.Members.Select(member => member.Character.Name));
        company.Lost[name] = world.Now + Seconds;
        foreach (var other in party.Members.Where(other => other != lost))
        {
            Chat.Tell(other, FormattableString.Invariant(
                $"{name} is gone, and joins you again when back within {Minutes} minutes, unless you have another party by then. / {name} gitti. {Minutes} dakika içinde dönerse yine seninle olur, o arada başka partiye girmediysen."));
        }
    }

    /// <summary>Who has joined a party needs no other place, and is not brought together any more with those of an earlier one.</summary>
    public void Release(Visitor member, Party party)
    {
        foreach (var company in _companies)
        {
            if (company.Party == party)
                company.Lost.Remove(member.Character.Name);
            else
                company.Remove(member.Character.Name);
        }
    }

    /// <summary>Nor is whoever goes on purpose, or is sent away.</summary>
    public void PartFrom(Party party, Visitor member) => _companies.Find(company => company.Party == party)?.Remove(member.Character.Name);

    /// <summary>Nobody comes back into a party that its leader has ended.</summary>
    public void Drop(Party party) => _companies.RemoveAll(company => company.Party == party);

    /// <summary>Whether somebody may still come back into a party.</summary>
    public bool AreIn(Party party) => _companies.Exists(company => company.Party == party && company.Lost.Values.Any(until => world.Now < until));

    /// <summary>Looks whether somebody can go back, when a player has come into the world or into another zone.</summary>
    public void Reunite()
    {
        _companies.ForEach(company => company.ForgetBefore(world.Now));
        _companies.RemoveAll(company => company.Lost.Count == 0);
        foreach (var company in _companies.ToArray())
        {
            foreach (var name in company.Lost.Keys.ToArray())
            {
                if (world.Players.Named(name) is { } lost && HostOf(company, lost) is { } host && parties.TryJoin(host, lost))
                {
                    company.GoOnIn(parties.Of(lost)!);
                    parties.RelieveResident(company.Party);
                }
            }
        }
    }

    // A party of two has ended meanwhile, and its other member may have been lost as well: whoever comes last brings them together.
    private Visitor? HostOf(Company company, Visitor lost) => parties.Of(company.Party.Leader) == company.Party
        ? company.Party.Leader
        : company.Names.Select(world.Players.Named).FirstOrDefault(other => other != null && other != lost && parties.Of(other) == null);

    /// <summary>Those who belong to a party of which somebody was lost, also after that has ended it.</summary>
    private sealed class Company(Party party)
    {
        public Party Party { get; private set; } = party;

        public HashSet<string> Names { get; } = [];

        /// <summary>Whose connection broke, and until when his place is kept.</summary>
        public Dictionary<string, double> Lost { get; } = [];

        public void Remove(string name)
        {
            Names.Remove(name);
            Lost.Remove(name);
        }

        public void ForgetBefore(double time)
        {
            foreach (var (name, until) in Lost)
            {
                if (time > until)
                    Remove(name);
            }
        }

        /// <summary>Some are together again, and the others will come to them.</summary>
        public void GoOnIn(Party party)
        {
            if (party != Party)
                party.Continue(Party);
            Party = party;
            foreach (var member in party.Members)
            {
                Names.Add(member.Character.Name);
                Lost.Remove(member.Character.Name);
            }
        }
    }
}
