/*
 * Reads the skills from CSV tables once, when it is built, and afterwards only answers lookups by
 * id. Each row of the main table becomes one Skill, joined by id with the tables for blows,
 * arrows, doses, buffs and forms; where one of these has no row, its part of the skill stays 0 or
 * null, or is taken from the main row. The copied sprints come last, because they are made from
 * skills already in the dictionary.
 */
namespace Velquor.Practice.Server;

/// <summary>The skills of the realm, from the tables that the client has too.</summary>
internal sealed class SkillTable
{
    private const int NoWeapon = 9, ManaDose = 2;
    private const uint WarriorSprint = 2, CopiedSprint = 30;

    private readonly Dictionary<uint, Skill> _skills = [];

    public SkillTable(string folder)
    {
        var blows = SubTable(1);
        var arrows = SubTable(2);
        var doses = SubTable(3);
        var buffs = SubTable(4);
        var forms = SubTable(6);
        foreach (var row in TableFile.Read(Path.Combine(folder, "skill_magic_main.csv")))
        {
            var id = row["dwID"];
            // iNeedSkill holds class and tree together: 1055 gives class 105 and tree 5. Cast and
            // recast times stand in tenths, so 15 becomes 1.5 seconds.
            _skills[(uint)id] = new Skill
            {
                Id = (uint)id,
                Kind = row["dw1stTableType"],
                Target = row["iTarget"],
                Class = row["iNeedSkill"] / 10,
                Tree = row["iNeedSkill"] % 10,
                Level = row["iNeedLevel"],
                Mana = row["iExhaustMSP"],
                Weapons = row["dwNeedItem"] == NoWeapon ? null : row["dwNeedItem"],
                Item = (uint)row["dwExhaustItem"],
                CastTime = row["iCastTime"] / 10.0,
                RecastTime = row["iReCastTime"] / 10.0,
                Range = row["iValidDist"],
                Missiles = arrows.TryGetValue(id, out var arrow) ? arrow["iNumArrow"] : Math.Sign(row["iFlyingFX"]),
                WeaponPercent = blows.TryGetValue(id, out var blow) || arrows.TryGetValue(id, out blow) ? blow["iDamagePct"] : 0,
                FormSeconds = forms.TryGetValue(id, out var form) ? form["iDuration"] : 0,
                Dose = doses.TryGetValue(id, out var dose) ? DoseOf(dose) : null,
                Buff = buffs.TryGetValue(id, out var buff) ? BuffOf(buff) : null,
            };
        }
        AddSprints();

        // An id that stands twice in one of these tables throws here, while in the main table the
        // later row replaces the earlier.
        Dictionary<int, TableFile.Row> SubTable(int kind) =>
            TableFile.Read(Path.Combine(folder, $"Skill_Magic_{kind}.csv")).ToDictionary(row => row["dwID"]);
    }

    public Skill? this[uint id] => _skills.GetValueOrDefault(id);

    // The client gives wizards and priests a copy of the warriors' sprint, which stands in no table.
    private void AddSprints()
    {
        foreach (var job in (int[])[103, 104, 109, 110, 111, 112, 203, 204, 209, 210, 211, 212])
        {
            // Job 212 gets 212030, copied from 201002, since 212 / 100 * 100 + 1 is 201.
            var id = (uint)job * 1000 + CopiedSprint;
            // A skill that the tables already hold under this id is kept. The buff must carry the
            // new id too, because SkillEffects finds its skill by it and names it to the client.
            if (this[(uint)(job / 100 * 100 + 1) * 1000 + WarriorSprint] is { } sprint)
                _skills.TryAdd(id, sprint with { Id = id, Class = job, Buff = sprint.Buff! with { Skill = id } });
        }
    }

    private static Dose DoseOf(TableFile.Row row) =>
        new(row["iDDType"] == ManaDose, row["iStartDamage"], row["iDuraDamage"], row["iDurationTime"], row["iRadius"], row["iAttribute"]);

    private static Buff BuffOf(TableFile.Row row) =>
        new((uint)row["dwID"], (byte)row["iBuffType"], row["iDuration"], row["iMoveSpeed"], row["iAttack"], row["iAC"], row["iMaxHP"], row["iMaxMP"]);
}
