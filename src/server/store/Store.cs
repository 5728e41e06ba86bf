using Microsoft.Data.Sqlite;

namespace server.store;

/// <summary>Everything that outlasts the server. Used by the thread of the game only.</summary>
sealed class Store : IDisposable
{
    /// <summary>
    /// All that was ever done to the tables, one step a version. What players have was written by one of them, so a step never
    /// changes: a new one goes to the end.
    /// </summary>
    public static readonly string[] steps =
    [
        """
        CREATE TABLE account (name TEXT PRIMARY KEY, token BLOB NOT NULL) WITHOUT ROWID;
        CREATE TABLE player (id INTEGER PRIMARY KEY AUTOINCREMENT, account TEXT NOT NULL UNIQUE REFERENCES account,
            name TEXT NOT NULL UNIQUE COLLATE NOCASE, created INTEGER NOT NULL, played INTEGER NOT NULL DEFAULT 0, last_record INTEGER NOT NULL DEFAULT 0);
        CREATE TABLE record (player INTEGER NOT NULL, kind TEXT NOT NULL, id INTEGER NOT NULL, data BLOB NOT NULL,
            PRIMARY KEY (player, kind, id)) WITHOUT ROWID;
        """,
        """
        ALTER TABLE player ADD COLUMN seen INTEGER NOT NULL DEFAULT 0;
        CREATE TABLE clock (machine INTEGER NOT NULL, time INTEGER NOT NULL);
        INSERT INTO clock VALUES (0, 0);
        """,
        """
        CREATE TABLE recording (id INTEGER PRIMARY KEY AUTOINCREMENT, kind INTEGER NOT NULL, time INTEGER NOT NULL, data BLOB NOT NULL);
        CREATE TABLE recording_owner (owner INTEGER NOT NULL, recording INTEGER NOT NULL, PRIMARY KEY (owner, recording)) WITHOUT ROWID;
        -- Battles are set up from other records now. Those that were going on are over.
        DELETE FROM record WHERE kind IN ('pb_battle.S_BATTLE_START', 'pb_battle.C_CAST', 'pb_religeon.C_SINGLE_START', 'pb_continuous.S_INIT');
        """,
        """
        CREATE TABLE tie (a INTEGER NOT NULL, b INTEGER NOT NULL, kind INTEGER NOT NULL, since INTEGER NOT NULL, PRIMARY KEY (a, b, kind)) WITHOUT ROWID;
        CREATE INDEX tie_back ON tie (b);
        """,
        """
        CREATE TABLE purchase (id TEXT PRIMARY KEY, player INTEGER NOT NULL, payment INTEGER NOT NULL, param INTEGER NOT NULL,
            ordered INTEGER NOT NULL, paid INTEGER, delivered INTEGER) WITHOUT ROWID;
        CREATE INDEX purchase_open ON purchase (player) WHERE delivered IS NULL;
        """,
        """
        CREATE TABLE clear (id INTEGER PRIMARY KEY AUTOINCREMENT, player INTEGER NOT NULL, stage INTEGER NOT NULL, list INTEGER NOT NULL,
            value INTEGER NOT NULL, data BLOB NOT NULL, UNIQUE (player, stage, list));
        CREATE INDEX clear_rank ON clear (stage, list, value);
        -- Battles behind the screen are set up when they begin now. Those that were going on are over.
        DELETE FROM record WHERE kind = 'pb_continuous.S_INIT';
        """,
        """
        CREATE TABLE whisper (id INTEGER PRIMARY KEY AUTOINCREMENT, sender INTEGER NOT NULL, receiver INTEGER NOT NULL, at INTEGER NOT NULL, data BLOB NOT NULL);
        CREATE INDEX whisper_sender ON whisper (sender);
        CREATE INDEX whisper_receiver ON whisper (receiver);
        """,
        "CREATE TABLE share (id INTEGER PRIMARY KEY AUTOINCREMENT, until INTEGER NOT NULL, team BLOB NOT NULL)",
        """
        CREATE TABLE deed (id INTEGER PRIMARY KEY AUTOINCREMENT, war INTEGER NOT NULL, at INTEGER NOT NULL, player INTEGER NOT NULL, kind TEXT NOT NULL, data BLOB NOT NULL);
        CREATE INDEX deed_war ON deed (war);
        """,
        """
        DELETE FROM recording WHERE id NOT IN (SELECT recording FROM recording_owner);
        CREATE INDEX recording_kept ON recording_owner (recording);
        CREATE TABLE pause (since INTEGER NOT NULL, until INTEGER NOT NULL);
        """,
    ];

    const int copiesKept = 7;

    /// <summary>SQLite's numbers for a file that somebody else holds, and for one that is none of its own or has been one.</summary>
    const int busy = 5, damaged = 11, strange = 26;
    /// <summary>And for a disk that takes nothing.</summary>
    const int closed = 8, broken = 10, full = 13;

    readonly SqliteConnection database;
    readonly string? file;
    readonly Stack<Action> undo = [];
    bool isChanging;

    /// <summary>Begins with the first thing that a change writes.</summary>
    SqliteTransaction? running;

    /// <summary>Without a file the memory has to do. One server at a time has the file: what it knows of its players must stay true.</summary>
    public Store(string? file)
    {
        this.file = file;
        if (file != null) Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        database = new(new SqliteConnectionStringBuilder { DataSource = file ?? ":memory:", Pooling = false, DefaultTimeout = 1 }.ToString());
        try
        {
            database.Open();
            execute("PRAGMA locking_mode = EXCLUSIVE");
            execute("PRAGMA journal_mode = WAL");
            // A power cut may cost the last moments, but never a part of a change. Waiting for the disk each time, players would feel.
            execute("PRAGMA synchronous = NORMAL");
            upgrade(file);
        }
        catch (Exception e)
        {
            database.Dispose();
            if (e is SqliteException fault) throw new IOException($"{file} {whatIsWrong(fault)}", e);
            throw;
        }
    }

    static string whatIsWrong(SqliteException fault) => fault.SqliteErrorCode switch
    {
        busy => "is in use: the game or its server runs already.",
        damaged or strange => "is damaged. It is left as it is; move it elsewhere to begin anew.",
        _ => $"cannot be used: {fault.Message}"
    };

    void upgrade(string? file)
    {
        int found = Convert.ToInt32(value("PRAGMA user_version"));
        if (found > steps.Length) throw new IOException($"{file} was written by a newer version of the game. Update the program; it is left as it is.");
        if (found == steps.Length) return;
        change(() =>
        {
            foreach (string step in steps[found..]) execute(step);
            execute($"PRAGMA user_version = {steps.Length}");
        });
    }

    /// <summary>
    /// All or nothing: what fails on the way leaves no trace, also if the machine stops. A change within another one is a part of
    /// it. One that writes nothing costs nothing.
    /// </summary>
    public void change(Action work)
    {
        if (isChanging)
        {
            work();
            return;
        }
        isChanging = true;
        try
        {
            work();
            running?.Commit();
        }
        catch (Exception e)
        {
            if (e is SqliteException { SqliteErrorCode: closed or broken or full }) engine.Storage.failed(e.Message);
            end();
            while (undo.TryPop(out var step)) step();
            throw;
        }
        finally
        {
            end();
            undo.Clear();
            isChanging = false;
        }
    }

    /// <summary>Takes back what is not stored with a change but remembered with it. The last step comes first.</summary>
    public void ifUndone(Action step)
    {
        if (isChanging) undo.Push(step);
    }

    /// <summary>
    /// Writes how everything stood at the end of a day into a file of its own, and keeps the last few. Files that are copied while the
    /// server runs can be damaged, and lack the newest.
    /// </summary>
    public void keep(DateTime day)
    {
        if (file == null) return;
        string folder = Path.Combine(Path.GetDirectoryName(Path.GetFullPath(file))!, "copies"), begun = Path.Combine(folder, "unfinished");
        string copy = Path.Combine(folder, $"{day:yyyy-MM-dd}.db");
        try
        {
            Directory.CreateDirectory(folder);
            File.Delete(begun);
            execute("VACUUM INTO $file", ("$file", begun));
            File.Move(begun, copy, overwrite: true);
            string[] copies = [.. Directory.GetFiles(folder, "*.db").Order(StringComparer.Ordinal)];
            // Later ones were written while the clock was wrong.
            int place = Array.IndexOf(copies, copy);
            foreach (string old in copies.Where((_, i) => i > place || i <= place - copiesKept)) File.Delete(old);
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            engine.Log.warning($"The players could not be copied: {e.Message}");
        }
    }

    void end()
    {
        running?.Dispose();
        running = null;
    }

    public void execute(string text, params ReadOnlySpan<(string name, object value)> values)
    {
        using var command = prepare(text, values);
        command.ExecuteNonQuery();
    }

    public object? value(string text, params ReadOnlySpan<(string name, object value)> values)
    {
        using var command = prepare(text, values);
        return command.ExecuteScalar();
    }

    public List<T> list<T>(Func<SqliteDataReader, T> read, string text, params ReadOnlySpan<(string name, object value)> values)
    {
        using var command = prepare(text, values);
        using var rows = command.ExecuteReader();
        var found = new List<T>();
        while (rows.Read()) found.Add(read(rows));
        return found;
    }

    SqliteCommand prepare(string text, ReadOnlySpan<(string name, object value)> values)
    {
        if (isChanging && !text.StartsWith("SELECT", StringComparison.Ordinal)) running ??= database.BeginTransaction();
        var command = new SqliteCommand(text, database, running);
        foreach (var (name, value) in values) command.Parameters.AddWithValue(name, value);
        return command;
    }

    public void Dispose() => database.Dispose();
}
