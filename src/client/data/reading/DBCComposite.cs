namespace dbc;

/// <summary>A line of boot_struct: a field that several columns fill together.</summary>
public class DBCComposite { public string file, field, keys, values; }

/// <summary>A line of dbc_lang: a column that holds numbers of texts.</summary>
public class DBCLang { public string file, field; }

public static class DBCType { public const string TEXT = "txt", JSON = "json"; }
