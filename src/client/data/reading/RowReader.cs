/*
 * Turns the current line of a TableText into an object by reflection. The constructor pairs
 * columns with fields and prepares a Composite for each boot_struct line of the table, so layout
 * mistakes surface before any row is made. read then fills plain fields first and composites
 * second. It does not move the table: the caller must call table.read() before each row.
 */
using System.Reflection;
using dbc;

namespace client.data;

/// <summary>Makes rows of one type from a table. Fields and columns are matched once, before the first row.</summary>
sealed class RowReader
{
    readonly TableText table;
    readonly Type row;
    readonly (FieldInfo field, int column)[] plain;
    readonly Composite[] composites;

    public RowReader(TableText table, Type row)
    {
        (this.table, this.row) = (table, row);
        // A column without a field is dropped, and a field without a column keeps its initial
        // value.
        plain = [.. table.fields.Select((name, column) => (getField(row, name)!, column)).Where(pair => pair.Item1 != null)];
        // The dictionary is still null while init first reads boot_struct itself, so that table
        // can use plain columns only.
        composites = [.. from told in DBCPraser.compositeDict?.GetValueOrDefault(table.file) ?? []
                         let field = getField(row, told.field)
                         where field != null
                         select new Composite(table, field, told)];
    }

    public object read()
    {
        // Needs a constructor without parameters; field initializers run here and supply the
        // defaults.
        var made = Activator.CreateInstance(row)!;
        foreach (var (field, column) in plain)
            field.SetValue(made, table.value(field.FieldType, column));
        foreach (var composite in composites)
            composite.parseCompositeField(made);
        return made;
    }

    /// <summary>
    /// Private fields, static fields and properties do not match, which keeps caches and computed
    /// members out of the tables.
    /// </summary>
    static FieldInfo? getField(Type type, string name) => type.GetField(name, BindingFlags.Public | BindingFlags.Instance);

    /// <summary>An array or a sub-record that several columns fill together.</summary>
    sealed class Composite
    {
        readonly TableText table;
        readonly FieldInfo field;
        readonly Type element;
        /// <summary>
        /// Null where a key names no field of the element, as with arrays of plain values.
        /// </summary>
        readonly FieldInfo?[] parts;
        readonly string[] values;
        /// <summary>
        /// Column numbers parallel to values; -1 marks a value that names no column.
        /// </summary>
        readonly int[] columns;

        public Composite(TableText table, FieldInfo field, DBCComposite told)
        {
            (this.table, this.field) = (table, field);
            element = field.FieldType.GetElementType() ?? field.FieldType;
            parts = [.. told.keys.Split(',').Select(key => getField(element, key))];
            values = told.values.Split(',');
            columns = [.. values.Select(value => DBCPraser.indexOf(table.fields, value))];

            // An array needs whole elements: 2 keys accept 4 values but not 5. A record may have
            // fewer values than keys, and the remaining fields keep their defaults.
            if (field.FieldType.IsArray ? values.Length % parts.Length != 0 : values.Length > parts.Length)
                throw error($"{values.Length} values do not fit {parts.Length} keys");
            // Only arrays may hold literals, so in a record an unknown column is an error.
            if (!field.FieldType.IsArray && columns.Contains(-1))
                throw error($"there is no column {values[Array.IndexOf(columns, -1)]}");
        }

        TableError error(string problem) => new(table.file, 1, field.Name, problem + " (see boot_struct)");

        public void parseCompositeField(object made)
        {
            if (!field.FieldType.IsArray)
            {
                var record = Activator.CreateInstance(element)!;
                for (var i = 0; i < values.Length; i++)
                    parts[i]?.SetValue(record, table.value(parts[i]!.FieldType, columns[i]));
                field.SetValue(made, record);
                return;
            }

            var array = Array.CreateInstance(element, values.Length / parts.Length);
            var isSimple = DBCPraser.isSimpleType(element);
            // Record elements must exist before their parts are set. They must be classes, since
            // GetValue would return a boxed copy of a struct. Plain values skip this: numbers are
            // already zero and string has no constructor without parameters.
            for (var i = 0; i < array.Length && !isSimple; i++)
                array.SetValue(Activator.CreateInstance(element), i);
            for (var i = 0; i < values.Length; i++)
            {
                // Values run element by element: with keys id,count the value at i = 3 goes to
                // element 1, part count.
                var (index, part) = (i / parts.Length, parts[i % parts.Length]);
                if (part == null && !isSimple)
                    continue;
                if (columns[i] < 0)
                    applyLiteral(array, index, part, i);
                else if (part != null)
                    part.SetValue(array.GetValue(index), table.value(part.FieldType, columns[i]));
                else
                    array.SetValue(table.value(element, columns[i]), index);
            }
            field.SetValue(made, array);
        }

        /// <summary>A value that names no column stands for itself, in every row.</summary>
        void applyLiteral(Array array, int index, FieldInfo? part, int i)
        {
            // An int or enum target rejects a word that is not a number, which is how a misspelt
            // column name shows up; a string target takes the word as its value.
            try
            {
                if (part != null)
                    DBCPraser.applyField(part, array.GetValue(index)!, values[i]);
                else
                    DBCPraser.applyElement(array, element, index, values[i]);
            }
            catch (FormatException problem)
            {
                throw error($"there is no column {values[i]}, and {problem.Message}");
            }
        }
    }
}
